import { expect, it } from 'vitest'
import type { Article } from '@/_core/data/records/article'
import { printLink } from './print-link'

const policy = { slug: 'privacy-policy', status: 'PUBLISHED', menu: 'BOTH', visibility: 'BOTH' }

it.each([
  ['everybody', {}, [true, true]],
  ['everybody, at the foot alone', { menu: 'BOTTOM_MENU' }, [true, true]],
  ['members', { visibility: 'LOGGED_IN' }, [false, true]],
  ['visitors', { visibility: 'NOT_LOGGED_IN' }, [true, false]],
  ['nobody at the foot', { menu: 'TOP_MENU' }, [false, false]],
  ['nobody yet', { status: 'DRAFT' }, [false, false]],
  ['nobody: the app opens it itself', { slug: 'register' }, [false, false]],
  ['nobody: its surroundings leave it out', { slug: 'about' }, [false, false]],
])('the footer shows a link to a page for %s', (_, changes, expected) => {
  const page = { ...policy, ...changes } as Article
  expect([false, true].map((isLogged) => printLink(page, isLogged, ['about']))).toEqual(expected)
})
