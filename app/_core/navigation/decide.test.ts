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
function outcome(name: string, context: NavigationContext, given = {}) {
  const decision = decide({ name, data: screens[name] }, { ...params, ...given }, context)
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

describe('the app decides whether a screen opens', () => {
  it.each<[string, string, NavigationContext, object, unknown]>([
    ['a visitor opens a screen for everybody', 'app.pages', visitor, {}, 'enter'],
    ['a visitor opens a screen for visitors', 'app.introduction.welcome', visitor, {}, 'enter'],
    ['a member opens a screen for members', 'app.feed.list', member, {}, 'enter'],
    ['a visitor opens a screen without a stateType', 'app.news', visitor, {}, 'enter'],

    [
      'a visitor opens a screen for members',
      'app.feed.list',
      visitor,
      {},
      ['callLogIn', back('app.feed.list')],
    ],
    [
      'a visitor opens a screen that requires a sign-up',
      'app.enroll',
      visitor,
      {},
      ['callSignUp', back('app.enroll', { isSignup: true })],
    ],
    [
      'a visitor opens a screen for members that redirects to another screen',
      'app.classroom',
      visitor,
      {},
      ['app.pages', { from: 1 }],
    ],
    [
      'a member opens a screen for visitors while the app starts',
      'app.introduction.welcome',
      member,
      {},
      ['app.feed.list', {}],
    ],
    [
      'a member opens a screen for visitors after the start',
      'app.introduction.welcome',
      { ...member, skipRedirect: true },
      {},
      'enter',
    ],
    [
      'a member opens the default screen after the start',
      'app.home',
      { ...member, skipRedirect: true },
      {},
      ['app.feed.list', {}],
    ],
    [
      'a member opens a screen for visitors that redirects to the sign-in form',
      'app.help',
      member,
      {},
      'enter',
    ],

    [
      'a member opens a screen during a token refresh',
      'app.pages',
      { ...member, isRefreshing: true },
      {},
      'wait session',
    ],
    [
      'a member opens a screen whose URL requests a reload of the tenant',
      'app.pages',
      member,
      { doBootstrap: 'true' },
      'wait tenant',
    ],
    [
      'a visitor opens a screen whose URL has another language than the app',
      'app.pages',
      { ...visitor, language: 'nl-be' },
      {},
      ['app.pages', { languagesSlug: 'nl-be' }],
    ],

    [
      'an offline visitor opens a screen',
      'app.pages',
      offline,
      {},
      ['app.errors.home', { errorId: 'state-offline' }],
    ],
    [
      'an offline visitor opens a screen that was shown before',
      'app.pages',
      { ...offline, opensOffline: true },
      {},
      'enter',
    ],
    ['an offline visitor opens the error screen', 'app.errors.home', offline, {}, 'enter'],

    [
      'a member opens a screen for members while the app is locked',
      'app.feed.list',
      { ...member, isBlocked: true },
      {},
      ['callQuickAccessValidate', back('app.feed.list')],
    ],
    [
      'a member opens a screen for visitors while the app is locked',
      'app.introduction.welcome',
      { ...member, isBlocked: true },
      {},
      ['callQuickAccessValidate', back('app.feed.list')],
    ],
    [
      'a member opens the screen that unlocks the app',
      'app.quickAccess.home',
      { ...member, isBlocked: true },
      {},
      'enter',
    ],
  ])('decides what happens when %s (%s)', (_, name, context, given, expected) => {
    expect(outcome(name, context, given)).toEqual(expected)
  })
})

describe('the app of one course decides whether a screen opens', () => {
  const course = { courseSlug: 'first-aid' }
  const member = { ...courseApp, isSignedIn: true }

  it.each<[string, string, NavigationContext, object, unknown]>([
    [
      'a visitor opens a screen of the hub that courses have, too',
      'app.pages',
      courseApp,
      {},
      ['app.course.pages', course],
    ],
    ['a visitor opens the default screen', 'app.home', courseApp, {}, ['app.course.home', course]],
    [
      'a visitor opens a screen that only the hub has',
      'app.chat.list',
      courseApp,
      {},
      ['app.feed.list', course],
    ],
    [
      'a member opens a screen that only the hub has',
      'app.chat.list',
      member,
      {},
      ['app.home', course],
    ],
    ['a visitor opens the error screen', 'app.errors.home', courseApp, {}, 'enter'],
    [
      'an offline visitor opens the error screen',
      'app.errors.home',
      { ...courseApp, isOnline: false },
      {},
      'enter',
    ],
    ['a visitor opens a screen of the course', 'app.course.home', courseApp, course, 'enter'],
    [
      'a member opens a screen of another course',
      'app.course.home',
      member,
      { courseSlug: 'other' },
      ['app.home', course],
    ],
    [
      'a member opens a screen that the hub and its courses share',
      'app.feed.list',
      member,
      {},
      'enter',
    ],
  ])(
    'in the app of one course, decides what happens when %s (%s)',
    (_, name, context, given, expected) => {
      expect(outcome(name, context, given)).toEqual(expected)
    },
  )
})

describe('the app decides where the user goes if an entry guard rejects a screen', () => {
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
