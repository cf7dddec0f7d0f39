// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest'
import { scope } from '../kernel/scope'
import { resetServices } from '../kernel/service'
import { Drafts } from './drafts'
import { useDraft } from './use-draft'

const open = () => useDraft('answer-7', { text: '' })

beforeEach(() => {
  localStorage.clear()
  resetServices()
  scope.user = { id: 41 } as never
})

it('brings back what was typed, until it was sent', () => {
  open().draft.value.text = 'Half a sen'
  resetServices()
  const again = open()
  expect(again.draft.value.text).toBe('Half a sen')
  again.drop()
  expect(again.draft.value.text).toBe('')
  resetServices()
  expect(open().draft.value.text).toBe('')
  expect(localStorage).toHaveLength(0)
})

it.each([
  ['the session was lost', false, 41, 'Half a sen'],
  ['the user logged out', true, 41, ''],
  ['somebody else signs in', false, 42, ''],
])('after %s', (_, isLogOut, nextUser, expected) => {
  open().draft.value.text = 'Half a sen'
  if (isLogOut) Drafts().clear()
  // At the end of the session, and at each start of a visitor.
  Drafts().setAside()
  resetServices()
  Drafts().setAside()
  scope.user = undefined
  expect(open().draft.value.text).toBe('')
  scope.user = { id: nextUser } as never
  expect(open().draft.value.text).toBe(expected)
})

it('has them for a session that goes on, also when nobody can tell whose it is', () => {
  open().draft.value.text = 'Half a sen'
  resetServices()
  scope.user = undefined
  expect(open().draft.value.text).toBe('Half a sen')
})

it('does without what it cannot read', () => {
  localStorage.setItem('drafts', '{"drafts":')
  expect(open().draft.value.text).toBe('')
})
