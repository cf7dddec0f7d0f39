import { describe, expect, it } from 'vitest'
import { decide, type NavigationContext } from './decide'
import type { ScreenData } from './router'
import { decideRejected, type StateRejection } from './state-rejection'

const screens: Record<string, ScreenData | undefined> = {
  'app.home': { stateType: 'PUBLIC', redirectTo: 'defaultLoggedState' },
  'app.introduction.welcome': { stateType: 'PUBLIC', redirectTo: 'defaultLoggedState' },
  'app.feed.list': { stateType: 'PRIVATE', redirectTo: 'LOGIN' },
  'app.enroll': { stateType: 'PRIVATE', redirectTo: 'LOGIN', redirectParams: { isSignup: true } },
  'app.classroom': { stateType: 'PRIVATE', redirectTo: 'app.pages', redirectParams: { from: 1 } },
  'app.help': { stateType: 'PUBLIC', redirectTo: 'LOGIN' },
  'app.news': { redirectTo: 'LOGIN' },
}

const visitor: NavigationContext = {
  isSignedIn: false,
  isRefreshing: false,
  isBlocked: false,
  isOnline: true,
  opensOffline: false,
  skipRedirect: false,
  landingState: 'app.feed.list',
  hasScreen: (name) => ['app.course.home', 'app.course.pages'].includes(name),
}
const member = { ...visitor, isSignedIn: true }
const offline = { ...visitor, isOnline: false }
const courseApp = { ...visitor, course: 'first-aid' }
const params = { languagesSlug: 'en', id: 5 }

/**
 * Returns a short form of a decision: "enter", "wait session", or the target screen with the parameters that
 * differ from the given ones.
 */
function outcome(name: string, moment: NavigationContext, given = {}) {
  const decision = decide({ name, data: screens[name] }, { ...params, ...given }, moment)
  if (decision.do === 'enter') return 'enter'
  if (decision.do === 'wait') return `wait ${decision.for}`
  if (decision.do !== 'go') return [decision.do, decision.returnState]
  const changes = Object.entries(decision.params).filter(
    ([key, value]) => value !== { ...params, ...given }[key],
  )
  return [decision.to, Object.fromEntries(changes)]
}

const back = (name: string, changes = {}) => [
  name,
  { ...params, ...changes, doBootstrap: true },
  { location: 'replace' },
]

describe('opening a screen', () => {
  it.each<[string, string, NavigationContext, object, unknown]>([
    ['for everybody', 'app.pages', visitor, {}, 'enter'],
    ['for visitors', 'app.introduction.welcome', visitor, {}, 'enter'],
    ['for members', 'app.feed.list', member, {}, 'enter'],
    ['of no kind', 'app.news', visitor, {}, 'enter'],

    ['for members', 'app.feed.list', visitor, {}, ['callLogIn', back('app.feed.list')]],
    [
      'for new members',
      'app.enroll',
      visitor,
      {},
      ['callSignUp', back('app.enroll', { isSignup: true })],
    ],
    ['with a way around', 'app.classroom', visitor, {}, ['app.pages', { from: 1 }]],
    ['for visitors', 'app.introduction.welcome', member, {}, ['app.feed.list', {}]],
    [
      'for visitors, later',
      'app.introduction.welcome',
      { ...member, skipRedirect: true },
      {},
      'enter',
    ],
    [
      'where all begin, later',
      'app.home',
      { ...member, skipRedirect: true },
      {},
      ['app.feed.list', {}],
    ],
    ['for visitors, without a way around', 'app.help', member, {}, 'enter'],

    ['during a refresh', 'app.pages', { ...member, isRefreshing: true }, {}, 'wait session'],
    ['of a tenant to reload', 'app.pages', member, { doBootstrap: 'true' }, 'wait tenant'],
    [
      'in another language',
      'app.pages',
      { ...visitor, language: 'nl-be' },
      {},
      ['app.pages', { languagesSlug: 'nl-be' }],
    ],

    ['off line', 'app.pages', offline, {}, ['app.errors.home', { errorId: 'state-offline' }]],
    ['off line, shown before', 'app.pages', { ...offline, opensOffline: true }, {}, 'enter'],
    ['of an error, off line', 'app.errors.home', offline, {}, 'enter'],

    [
      'during the quick-access lock',
      'app.feed.list',
      { ...member, isBlocked: true },
      {},
      ['callQuickAccessValidate', back('app.feed.list')],
    ],
    [
      'for visitors, during the lock',
      'app.introduction.welcome',
      { ...member, isBlocked: true },
      {},
      ['callQuickAccessValidate', back('app.feed.list')],
    ],
    ['that unlocks', 'app.quickAccess.home', { ...member, isBlocked: true }, {}, 'enter'],
  ])(
    'decides what happens when a user opens a screen %s: %s',
    (_, name, moment, given, expected) => {
      expect(outcome(name, moment, given)).toEqual(expected)
    },
  )
})

describe('opening a screen in the app of one course', () => {
  const course = { courseSlug: 'first-aid' }
  const member = { ...courseApp, isSignedIn: true }

  it.each<[string, string, NavigationContext, object, unknown]>([
    ['of the hub that courses have too', 'app.pages', courseApp, {}, ['app.course.pages', course]],
    ['where all begin', 'app.home', courseApp, {}, ['app.course.home', course]],
    ['of the hub only', 'app.chat.list', courseApp, {}, ['app.feed.list', course]],
    ['of the hub only, for a member', 'app.chat.list', member, {}, ['app.home', course]],
    ['of an error', 'app.errors.home', courseApp, {}, 'enter'],
    ['of an error, off line', 'app.errors.home', { ...courseApp, isOnline: false }, {}, 'enter'],
    ['of the course', 'app.course.home', courseApp, course, 'enter'],
    ['of another course', 'app.course.home', member, { courseSlug: 'other' }, ['app.home', course]],
    ['that both have', 'app.feed.list', member, {}, 'enter'],
  ])(
    'in the app of one course, decides what happens when a user opens a screen %s: %s',
    (_, name, moment, given, expected) => {
      expect(outcome(name, moment, given)).toEqual(expected)
    },
  )
})

describe('a screen that its entry guard rejects', () => {
  const asked = { name: 'app.news.read' }
  const reload = { inherit: true, reload: true }

  it.each<[StateRejection, unknown]>([
    [{ status: 401 }, { do: 'callLogIn', returnState: ['app.news.read', params, reload] }],
    [
      { status: 401, isSignup: 'true', params: {} },
      { do: 'callSignUp', returnState: ['app.news.read', {}, reload] },
    ],
    [
      { status: 404, redirectTo: 'app.home' },
      { do: 'go', to: 'app.pages', params: { ...params, pagePath: 'page-not-found' } },
    ],
    [{ error: 'LOGGED_IN' }, { do: 'go', to: 'app.feed.list', params }],
    [
      { error: 'doBootstrap', redirectTo: 'app.course' },
      { do: 'go', to: 'app.course', params: { ...params, doBootstrap: true } },
    ],
    [
      { redirectTo: 'app.home', params: { id: 6 }, options: { reload: true } },
      { do: 'go', to: 'app.home', params: { id: 6 }, options: { reload: true } },
    ],
    [{ status: 500, error: 'DOWN' }, undefined],
  ])('decides what follows when an entry guard rejects a screen with %o', (rejection, expected) => {
    expect(decideRejected(rejection, asked, params, 'app.feed.list')).toEqual(expected)
  })
})
