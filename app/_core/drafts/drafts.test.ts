// @vitest-environment jsdom
import { effectScope } from 'vue'
import { beforeEach, expect, it } from 'vitest'
import { scope } from '../kernel/scope'
import { resetServices } from '../kernel/service'
import { Authentication } from '../session/authentication'
import { fetchCipher } from '../session/pass-phrase-cipher'
import { setUserFields } from '../session/session-lifetime'
import { createSessionStorage } from '../session/session-storage'
import { Drafts } from './drafts'
import { useDraft } from './use-draft'

await fetchCipher()

let screen = effectScope()
function open() {
  screen.stop()
  screen = effectScope()
  return screen.run(() => useDraft('answer-7', { text: '' }))!
}

const signIn = () => Authentication().processLogIn({ access_token: 'a1' })
function become(id: number) {
  setUserFields({ user: { id } as never })
  // Outside of tests, the app calls `assign` whenever the user's id changes.
  Drafts().assign()
}
function closeApp() {
  screen.stop()
  scope.user = undefined
  resetServices()
}

beforeEach(() => {
  closeApp()
  localStorage.clear()
})

it('restores a draft until it is sent', () => {
  signIn()
  open().draft.value.text = 'Half a sen'
  const again = open()
  expect(again.draft.value.text).toBe('Half a sen')
  again.drop()
  expect(again.draft.value.text).toBe('')
  expect(open().draft.value.text).toBe('')
  expect(localStorage.getItem('drafts')).toBeNull()
})

const acts = {
  'signs in': signIn,
  'is identified as Ana': () => become(41),
  'is identified as Bo': () => become(42),
  types: () => void (open().draft.value.text = 'Half a sen'),
  'types again': () => void (open().draft.value.text = 'Anew'),
  'restarts the app': () => {
    closeApp()
    Authentication().init()
  },
  'signs in by a link': () => {
    closeApp()
    signIn()
  },
  'loses the session': () => Authentication().logOut(),
  'signs out': () => {
    Drafts().clear()
    Authentication().logOut()
  },
}

/*
 * The steps "is identified as Ana" and "is identified as Bo" mean that the user's profile has loaded. Without
 * such a step, the app does not know yet who has signed in.
 */
it.each([
  ['signs in, is identified as Ana, types, restarts the app', 'Half a sen'],
  ['signs in, types, restarts the app', 'Half a sen'],
  ['signs in, is identified as Ana, types, loses the session, signs in', ''],
  [
    'signs in, is identified as Ana, types, loses the session, signs in, is identified as Ana',
    'Half a sen',
  ],
  ['signs in, is identified as Ana, types, loses the session, signs in, is identified as Bo', ''],
  [
    'signs in, is identified as Ana, types, loses the session, signs in, restarts the app, is identified as Ana',
    'Half a sen',
  ],
  [
    'signs in, types, is identified as Ana, loses the session, signs in, is identified as Ana',
    'Half a sen',
  ],
  [
    'signs in, types, restarts the app, is identified as Ana, loses the session, signs in, is identified as Ana',
    'Half a sen',
  ],
  ['signs in, types, loses the session, signs in, is identified as Bo', ''],
  ['signs in, is identified as Ana, types, signs in by a link', ''],
  ['signs in, is identified as Ana, types, signs in by a link, is identified as Ana', 'Half a sen'],
  [
    'signs in, is identified as Ana, types, signs in by a link, types again, is identified as Ana',
    'Anew',
  ],
  [
    'signs in, is identified as Ana, types, signs in by a link, types again, is identified as Bo',
    'Anew',
  ],
  [
    'signs in, is identified as Ana, types, signs in by a link, types again, signs in by a link, is identified as Ana',
    'Half a sen',
  ],
  ['signs in, types, signs in by a link, is identified as Bo', ''],
  [
    'signs in, is identified as Ana, types, signs in by a link, is identified as Bo, loses the session, signs in, is identified as Ana',
    '',
  ],
  ['signs in, is identified as Ana, types, signs out, signs in, is identified as Ana', ''],
  ['signs in, types, signs out, signs in, is identified as Ana', ''],
] as const)('for a user who %s, the text field contains %j', (steps, text) => {
  for (const step of steps.split(', ')) acts[step as keyof typeof acts]()
  expect(open().draft.value.text).toBe(text)
})

it.each([
  ['', 'Half a sen'],
  ['Anew', 'Anew'],
])(
  "a text field with the content %j contains %j once the profile shows that an earlier draft is the user's own",
  (typed, text) => {
    signIn()
    become(41)
    open().draft.value.text = 'Half a sen'
    acts['signs in by a link']()
    const { draft } = open()
    if (typed) draft.value.text = typed
    become(41)
    expect(draft.value.text).toBe(text)
  },
)

it('keeps the drafts that an earlier build stored', () => {
  signIn()
  const { session: _, ...earlier } = Authentication().getTokenRecord()
  createSessionStorage(() => Authentication().getOptions().storagePrefix).setTokenStorage(earlier)
  localStorage.setItem('drafts', '{"user":41,"drafts":{"answer-7":{"text":"Half a sen"}}}')
  acts['restarts the app']()
  expect(open().draft.value.text).toBe('Half a sen')
  acts['signs in by a link']()
  expect(open().draft.value.text).toBe('')
})

it('ignores unreadable stored drafts', () => {
  localStorage.setItem('drafts', '{"drafts":')
  expect(open().draft.value.text).toBe('')
})
