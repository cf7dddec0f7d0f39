/*
 * Checks who sees a page's link in the footer. Each case changes one field of a page that
 * everybody sees, so the result depends on that field alone.
 */
import { expect, it } from 'vitest'
import type { Article } from '@/_core/data/records/article'
import { printLink } from './print-link'

const policy = { slug: 'privacy-policy', status: 'PUBLISHED', menu: 'BOTH', visibility: 'BOTH' }

it.each([
  ['everybody if the page is for all menus and all users', {}, [true, true]],
  ['everybody if the page is only for the bottom menu', { menu: 'BOTTOM_MENU' }, [true, true]],
  ['members if the page is only for them', { visibility: 'LOGGED_IN' }, [false, true]],
  ['visitors if the page is only for them', { visibility: 'NOT_LOGGED_IN' }, [true, false]],
  ['nobody if the page is only for the top menu', { menu: 'TOP_MENU' }, [false, false]],
  ['nobody if the page is a draft', { status: 'DRAFT' }, [false, false]],
  ['nobody if the app opens the page by itself', { slug: 'register' }, [false, false]],
  ['nobody if the page is on the list of links to remove', { slug: 'about' }, [false, false]],
])('the footer shows the link of a page to %s', (_, changes, expected) => {
  const page = { ...policy, ...changes } as Article
  // The results are for a visitor first and then a member, so a page for members gives false,
  // true. The removal list applies to every case but matches just the slug `about`.
  expect([false, true].map((isLogged) => printLink(page, isLogged, ['about']))).toEqual(expected)
})
