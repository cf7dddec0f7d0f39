// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { runRules } from '@/_core/authentication/screen-rules.run'
import { currentScreen, registerScreen, router, type ScreenState } from '@/_core/navigation/router'
import { compatibilityStates } from './compatibility.states'

const states: ScreenState[] = [
  { name: 'app', abstract: true, url: '/demo' },
  { name: 'app.course', abstract: true, url: '/course/:courseSlug' },
  ...compatibilityStates,
  { name: 'app.events', abstract: true, url: '/events' },
  { name: 'app.events.read', url: '/:eventsSlug' },
  { name: 'app.news', abstract: true, url: '/news' },
  { name: 'app.news.list', url: '' },
]

it.each([
  ['/demo/course/basics/events/kickoff?recording=2', '#/demo/events/kickoff'],
  ['/demo/course/basics/news/', '#/demo/news'],
])('redirects the old URL %s to %s', async (old, address) => {
  if (!router.stateRegistry.get('app')) {
    states.forEach(registerScreen)
    runRules()
    router.urlService.listen()
  }
  location.hash = old
  await expect.poll(() => location.hash).toBe(address)
  expect(currentScreen.value.name).toMatch(/^app\.(events|news)/)
})
