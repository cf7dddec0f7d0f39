// @vitest-environment jsdom
import { afterEach, expect, it } from 'vitest'
import { resetServices } from '../kernel/service'
import { Authentication } from '../session/authentication'
import { AppHistory } from './app-history'
import { backStates } from './back-states'
import { runFollowScreens } from './follow-screens.run'
import { goBack } from './go-back'
import { getBackState, goBackState } from './page-back'
import { currentScreen, router } from './router'

const states = [
  ['home', ''],
  ['pages', '/pages/{pagePath:any}'],
  ['course', '/course/:courseSlug'],
  ['course.home', '/'],
  ['course.pages', '/pages/{pagePath:any}'],
  ['feed', '/feed'],
]
router.stateRegistry.register({ name: 'app', url: '/:hub' })
for (const [name, url] of states) router.stateRegistry.register({ name: `app.${name}`, url })

router.urlService.listen()

const signIn = () => Authentication.replace({ getToken: () => 'token' })
afterEach(resetServices)

it.each([
  ['app.pages', 'a/b/c', 'app.pages', 'a/b'],
  ['app.pages', 'a', 'app.home', undefined],
  ['app.pages', undefined, 'app.home', undefined],
  ['app.course.pages', 'a/b', 'app.course.pages', 'a'],
  ['app.course.pages', 'a', 'app.course.home', undefined],
  ['app.feed', 'a/b', undefined, undefined],
])(
  'on the screen %s with the page %s, the button BACK opens %s %s',
  async (name, pagePath, above, path) => {
    await router.stateService.go(name, { hub: 'demo', courseSlug: 'basics' })
    const target = getBackState({ hub: 'demo', pagePath })
    expect(target).toEqual(
      above ? [above, { hub: 'demo', ...(path && { pagePath: path }) }] : false,
    )
  },
)

it('the button BACK of a page takes members to the previous screen, and visitors to the parent page', async () => {
  AppHistory()
  await router.stateService.go('app.feed', { hub: 'demo' })
  await router.stateService.go('app.pages', { pagePath: 'a/b' })
  await goBackState(['app.pages', { pagePath: 'a' }])
  expect(currentScreen.value.params.pagePath).toBe('a')

  signIn()
  await goBackState(['app.home', {}])
  await expect.poll(() => currentScreen.value.params.pagePath).toBe('a/b')
})

it('leaves a finished screen for the given one if the history has no other, also after a reload', async () => {
  runFollowScreens()
  AppHistory().nextViewOptions({ historyRoot: true })
  await router.stateService.go('app.pages', { hub: 'demo', pagePath: 'a' })
  await router.stateService.reload()
  goBack('app.feed')
  await expect.poll(() => currentScreen.value.name).toBe('app.feed')
})

it('lists the screens to which the back button of a screen may lead, including the home screen', () => {
  expect(backStates('app.news.read')).toEqual([
    'app.home',
    'app.introduction.welcome',
    'app.news.list',
  ])
  signIn()
  expect(backStates('app.tags.list')).toEqual(['app.home', 'app.feed.list'])
  expect(backStates('app.participants.home.community')).not.toContain(
    'app.participants.home.community',
  )
})
