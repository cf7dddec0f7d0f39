// @vitest-environment jsdom
import { createApp, defineComponent, h, nextTick, onUnmounted } from 'vue'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { ErrorReports } from '../reports/error-reports'
import { afterChange } from './after-change'
import { type LoadView, registerScreen, router, type ScreenState } from './router'
import { UiLink } from './ui-link'
import { failedViewKey, UiView } from './ui-view'

const log: string[] = []
const notify = vi.fn()
ErrorReports.replace({ notify })

/** A view that renders its name and the given slots, and logs when it is mounted and unmounted. */
const view =
  (name: string, ...slots: string[]): LoadView =>
  async () => ({
    default: defineComponent(() => {
      // The setup function runs once per mounted instance, so a mere new rendering adds nothing to
      // the log.
      log.push(`+${name}`)
      onUnmounted(() => log.push(`-${name}`))
      return () => h('div', [name, ...slots.map((slot) => h(UiView, { name: slot }))])
    }),
  })

/**
 * The keys of `views` cover three kinds of target: "content" is a slot in the parent's view,
 * "menuRight@app" one in the view of a named ancestor, and "@" the outermost slot, where the view
 * takes the place of the whole frame.
 */
const states: ScreenState[] = [
  {
    name: 'app',
    abstract: true,
    url: '/:hub',
    views: { '': view('frame', 'content', 'menuRight') },
  },
  { name: 'app.news', url: '/news', views: { content: view('news', 'detail') } },
  {
    name: 'app.news.read',
    url: '/:slug',
    views: { detail: view('article'), 'menuRight@app': view('tags') },
  },
  { name: 'app.welcome', url: '/welcome', views: { '@': view('welcome') } },
  {
    name: 'app.broken',
    url: '/broken',
    views: { content: () => Promise.reject(new Error('no network')) },
  },
]

const page = document.createElement('main')
const app = createApp(() => [
  h(UiView),
  h(UiLink, { to: 'app.news.read', params: { slug: 'launch' } }, () => ' link'),
])

beforeAll(() => {
  // Silences the router's own handler. The promise of `go` still rejects, so tests can check
  // failures.
  router.stateService.defaultErrorHandler(() => undefined)
  states.forEach(registerScreen)
  app.provide(failedViewKey, () => 'failed').mount(page)
})
afterAll(() => app.unmount())
// Each test starts on "app.news". Later calls can omit `hub`, because the router inherits "demo"
// from the current screen. The log and the mock are cleared last, so that this transition does not
// count.
beforeEach(async () => {
  await go('app.news', { hub: 'demo' })
  log.length = 0
  notify.mockClear()
})

async function go(name: string, params = {}, options = {}) {
  await router.stateService.go(name, params, options)
  await nextTick()
  // The first `div` is the outermost view, so its text includes all nested views but not the link
  // beside it.
  return page.querySelector('div')?.textContent
}

it("renders a screen's views in the slots of its ancestors, and keeps unchanged views mounted", async () => {
  // The text follows the nesting: "frame", then its slot "content" with "news" and the "article"
  // inside that, then its slot "menuRight" with "tags".
  expect(await go('app.news.read', { slug: 'launch' })).toBe('framenewsarticletags')
  // "frame" and "news" are missing from the log because they stayed mounted.
  expect(log).toEqual(['+article', '+tags'])
  expect(await go('app.news')).toBe('framenews')
  expect(await go('app.welcome')).toBe('welcome')
})

it('fetches the view of a parent state only when a screen is first shown inside it', async () => {
  const load = vi.fn(view('hub', 'content'))
  registerScreen({ name: 'hub', url: '/hub', views: { '': load } })
  registerScreen({ name: 'hub.welcome', url: '/welcome', views: { '@': view('welcome') } })
  registerScreen({ name: 'hub.feed', url: '/feed', views: { content: view('feed') } })

  expect(await go('hub.welcome')).toBe('welcome')
  // Both states have a view for the outermost slot. `fetchViews` keeps one view per slot, and the
  // child's comes later in the path, so the parent's is not fetched.
  expect(load).not.toHaveBeenCalled()
  expect(await go('hub.feed')).toBe('hubfeed')
})

it('mounts the view of a screen again when the screen is reloaded', async () => {
  // Reloads only from "app.news" downwards, so the frame around it is not mounted again.
  await go('app.news', {}, { reload: 'app.news' })
  // Sorted because the order of mounting and unmounting does not matter here. "+" sorts before
  // "-".
  expect(log.sort()).toEqual(['+news', '-news'])
})

it('stays on the current screen when a view cannot be fetched', async () => {
  // Views are fetched before a transition succeeds, so a failed fetch rejects it. The rejection
  // carries the original error as its `detail`.
  await expect(go('app.broken')).rejects.toMatchObject({ detail: { message: 'no network' } })
  expect(router.globals.current.name).toBe('app.news')
  expect(page.textContent).toBe('framenews link')
})

it('shows the error card in place of a view that fails to render, and retries when it is reloaded', async () => {
  // The first rendering throws, because "broken" is not valid JSON. Later ones return "whole".
  const draw = vi.fn(() => 'whole').mockImplementationOnce(() => JSON.parse('broken'))
  registerScreen({
    name: 'app.frail',
    url: '/frail',
    views: { content: async () => ({ default: () => draw() }) },
  })
  expect(await go('app.frail')).toBe('framefailed')
  // Without `reload`, the router would ignore a change to the screen that is already open, and the
  // view would not be rendered again.
  expect(await go('app.frail', {}, { reload: 'app.frail' })).toBe('framewhole')
  expect(notify).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ context: 'screen' }))
})

// "app.news.read" fails because no `slug` is given. "app.news" is already open after `beforeEach`,
// so nothing fails and no error is reported.
it.each([
  ['a screen that the app lacks', 'app.nowhere', 1],
  ['a screen without its required parameter', 'app.news.read', 1],
  ['an abstract state', 'app', 1],
  ['a screen whose view cannot be fetched', 'app.broken', 1],
  ['the screen that is open already', 'app.news', 0],
])('opening %s (%s) reports this number of errors: %d', async (_, name, reports) => {
  await afterChange(() => router.stateService.go(name))
  expect(notify).toHaveBeenCalledTimes(reports)
})

it('renders a link to a missing screen without a URL', () => {
  const place = document.createElement('p')
  createApp(() => h(UiLink, { to: 'app.nowhere' }, () => 'Noor')).mount(place)
  place.querySelector('a')!.click()
  // The click happens first, so this also shows that it leaves the link unchanged. Without an
  // `href`, the text still appears.
  expect(place.innerHTML).toBe('<a>Noor</a>')
})

it('opens the screen of a link when it is tapped', async () => {
  const link = page.querySelector('a')!
  // The link gives only `slug`. The part "demo" comes from the parameters of the current screen.
  expect(link.getAttribute('href')).toBe('#/demo/news/launch')
  link.click()
  // The click does not return the transition's promise, so the test polls until the new views
  // appear.
  await expect.poll(() => page.textContent).toBe('framenewsarticletags link')
})
