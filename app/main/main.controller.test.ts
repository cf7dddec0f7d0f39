// @vitest-environment jsdom
import { effectScope, unref } from 'vue'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { scope } from '@/_core/kernel/scope'
import { runFollowScreens } from '@/_core/navigation/follow-screens.run'
import { currentScreen, registerScreen, router } from '@/_core/navigation/router'
import { decideLandingState } from '@/_core/tenant/landing-state'
import { MainController } from './main.controller'
import { hasTabs } from './main.tabs'

it.each([
  ['app.feed.list', true],
  ['app.dashboard.home', true],
  ['app.settings.profile.main.home', true],
  ['app.participants.read.entries', true],
  ['app.network.global', true],
  ['app.network.entries.create', true],
  ['app.network.entries.read', false],
  ['app.chat.list', true],
  ['app.chat.room', false],
  ['app.course.classroom.read', false],
  ['app.news.read', false],
  ['app.errors.home', false],
])('the screen %s shows the tab bar: %s', (screen, expected) =>
  expect(hasTabs(screen)).toBe(expected),
)

const view = async () => ({ default: {} })
const frame = effectScope()
afterAll(() => frame.stop())

beforeAll(() => {
  runFollowScreens()
  const screens = {
    'app.feed.list': ['content', 'menuLeft'],
    'app.network.global': ['content'],
    'app.news': ['content', 'menuRight'],
    'app.settings.home': ['settings'],
    'app.dashboard.home': ['content'],
  }
  registerScreen({ name: 'app', views: { '': view } })
  for (const area of ['feed', 'network', 'settings', 'dashboard'])
    registerScreen({ name: `app.${area}` })
  for (const [name, slots] of Object.entries(screens)) {
    const views = Object.fromEntries(slots.map((slot) => [`${slot}@app`, view]))
    registerScreen({ name, views })
  }
})

it('enables the side menus that a screen has content for, and shows only tabs whose screens exist', async () => {
  await router.stateService.go('app.settings.home')
  const { tabs, openTab, open, ...around } = frame.run(MainController)!
  const go = async (name: string) => {
    await router.stateService.go(name)
    return [around.hasAuxiliarySideLeft.value, around.hasAuxiliarySideRight.value]
  }
  const tap = async (tab: number) => {
    open(tabs.value[tab]!)
    await router.globals.transition?.promise
    return currentScreen.value.name
  }
  // The app started in the settings, so the first tab has no last screen to return to and opens its start
  // screen.
  expect(await tap(0)).toBe('app.feed.list')
  expect(await go('app.feed.list')).toEqual([true, false])
  expect(await go('app.news')).toEqual([false, true])

  // During a navigation the menus and the content are disabled, but the tab bar keeps its space.
  await go('app.feed.list')
  const flags = () =>
    [around.hasAuxiliarySideLeft, around.hasFramedContent, around.hasTabBar].map(unref)
  let meanwhile
  router.transitionService.onFinish({}, () => ((meanwhile = flags()), false), { invokeLimit: 1 })
  await go('app.news').catch(() => undefined)
  expect([meanwhile, flags()]).toEqual([
    [false, false, true],
    [true, true, true],
  ])

  // The chat tab is missing although the hub enables the chat, because this test registers no chat screens.
  Object.assign(scope, {
    isApproved: true,
    hub: { settings: { enableChatFeature: true } } as never,
  })
  expect(tabs.value.map(({ title }) => title)).toEqual(['FEED', 'SETTINGS'])

  await go('app.network.global')
  expect(await tap(1)).toBe('app.settings.home')
  expect(openTab.value?.title).toBe('SETTINGS')
  expect(await tap(0)).toBe('app.network.global')
  expect(await tap(0)).toBe('app.feed.list')
})

it('the first tab opens the home screen that the hub has chosen for its members', () => {
  const { tabs } = frame.run(MainController)!
  expect(tabs.value[0]).toMatchObject({ title: 'FEED', state: 'app.feed.list' })
  decideLandingState({ defaultLoggedState: 'DASHBOARD' })
  expect(tabs.value[0]).toMatchObject({ title: 'DASHBOARD', state: 'app.dashboard.home' })
})
