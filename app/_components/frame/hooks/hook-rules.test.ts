// @vitest-environment jsdom
import { expect, it } from 'vitest'
import type { HubHook } from '@/_core/data/records/hub-hook'
import { currentScreen, registerScreen } from '@/_core/navigation/router'
import { phoneHooks, getClasses, screenOf } from './hook-rules'

// This screen is abstract, so a hook to 'app' itself yields undefined. The screens below it
// inherit its `hubsSlug` parameter.
registerScreen({ name: 'app', abstract: true, url: '/{hubsSlug:[a-z]+}' })
registerScreen({ name: 'app.news', url: '/news/{newsSlug:[a-z]+}' })
// Parameters that a hook lacks come from this screen. A hook without `hubsSlug` therefore gets
// 'demo', while a hook's own 'other' takes precedence.
currentScreen.value = { name: 'app.feed.list', params: { hubsSlug: 'demo' } }

it('keeps only the hooks (links of a hub) for phones, sorted by `order`, and those without an order last', () => {
  const hooks: HubHook[] = [
    { id: 1, platform: 'ALL', order: null },
    { id: 2, platform: 'WEB', order: 0 },
    { id: 3, platform: 'MOBILE', order: 2 },
    { id: 4, platform: 'ALL', order: 2 },
    { id: 5, platform: 'ALL', order: 0 },
  ]
  // Hook 2 is dropped because it is for the web. Hooks 3 and 4 share the order 2 and keep their
  // given sequence, since sorting is stable. Order 0 must count as an order, or hook 5 would not
  // come first.
  expect(phoneHooks(hooks).map(({ id }) => id)).toEqual([5, 3, 4, 1])
})

it.each([
  [
    { stateName: 'app.news', newsSlug: 'dolls' },
    { hubsSlug: 'demo', newsSlug: 'dolls' },
  ],
  [
    { stateName: 'app.news', newsSlug: 'a', hubsSlug: 'other' },
    { hubsSlug: 'other', newsSlug: 'a' },
  ],
  [{ stateName: 'app.news', newsSlug: 'a', url: 'https://example.org' }, undefined],
  [{ stateName: 'app.news' }, undefined],
  [{ stateName: 'app.nowhere' }, undefined],
  [{ stateName: 'app' }, undefined],
  [{ stateName: '^' }, undefined],
  [{}, undefined],
])(
  'returns the screen parameters of a hook (link of a hub), or undefined if it leads to no screen of the app: for %j returns %j',
  (parameters, expected) => {
    // For 'app.news' without a `newsSlug`, neither the hook nor the current screen supplies the
    // parameter, so no URL can be built and the result is undefined.
    expect(screenOf({ id: 1, parameters })?.params).toEqual(expected)
  },
)

it('builds the CSS classes of a hook (link of a hub) from its action, size and URL', () => {
  const parameters = { url: 'https://example.org' }
  const classes = getClasses({ id: 1, action: 'EXTERNAL_DOWNLOAD', size: 'THIRD', parameters })
  expect(classes).toEqual(['is-external-download', 'is-third', 'external-link'])
})
