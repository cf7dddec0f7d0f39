// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest'

let leavePage: (() => void) | undefined

/** The page is loaded anew: what the browser keeps is still there. */
async function loadPage() {
  leavePage?.()
  vi.resetModules()
  const { currentScreen, router } = await import('./router')
  const { AppHistory } = await import('./app-history')
  for (const name of ['list', 'run', 'result']) {
    router.stateRegistry.register({ name, url: `/${name}?filter` })
  }
  const { goBack, returnTo, hasWayBack, nextViewOptions } = AppHistory()
  router.urlService.listen()
  router.urlService.sync()

  leavePage = () => {
    router.dispose()
    router.locationService.dispose(router)
  }
  return {
    router,
    goBack,
    returnTo,
    hasWayBack,
    nextViewOptions,
    screen: () => currentScreen.value.name + (currentScreen.value.params.filter ?? ''),
    go: (name: string, filter?: string, location: true | 'replace' = true) =>
      router.stateService.go(name, { filter }, { location, inherit: false }),
  }
}

beforeEach(() => {
  history.pushState(null, '', '#')
  sessionStorage.clear()
})

it('opens the named screen where nothing lies behind, and else walks back', async () => {
  const { go, goBack, hasWayBack, returnTo, screen } = await loadPage()
  // Opened by a notification: no screen was shown before.
  await go('run')
  await goBack(-1, 'result')
  expect([screen(), hasWayBack()]).toEqual(['result', false])
  returnTo(['list'])
  await expect.poll(screen).toBe('list')
  expect(hasWayBack()).toBe(false)

  await go('run')
  await go('result', undefined, 'replace')
  goBack(-1, 'run')
  await expect.poll(screen).toBe('list')
  goBack(1, 'run')
  await expect.poll(screen).toBe('result')
})

it('returns to the latest visit of some screens, once, and never forward again', async () => {
  const { go, returnTo, router, screen } = await loadPage()
  await go('run')
  await go('list', 'Old')
  await go('list', 'New')
  await go('result')

  // A second tap, while the screen is on its way.
  const tapAgain = () => returnTo(['run', 'list'])
  router.transitionService.onStart({}, tapAgain, { invokeLimit: 1 })
  returnTo(['run', 'list'])
  await expect.poll(screen).toBe('listNew')
  returnTo(['run', 'result'])
  await expect.poll(screen).toBe('run')
  returnTo(['result', 'list'])
  await expect.poll(screen).toBe('result')
})

it.each([
  [{ historyRoot: true }, 'list'],
  [{ disableBack: true }, 'listOld'],
])('leaves no way back from one screen that opens with %j', async (options, found) => {
  const { go, hasWayBack, nextViewOptions, returnTo, screen } = await loadPage()
  await go('list', 'Old')
  await go('run')
  nextViewOptions(options)
  await go('result')
  expect(hasWayBack()).toBe(false)
  await go('run')
  expect(hasWayBack()).toBe(true)
  returnTo(['list'])
  await expect.poll(screen).toBe(found)
})

it('knows the way back in a page that was loaded anew', async () => {
  const { go } = await loadPage()
  await go('list', 'Old')
  await go('run')

  const { returnTo, screen } = await loadPage()
  await expect.poll(screen).toBe('run')
  returnTo(['result', 'list'])
  await expect.poll(screen).toBe('listOld')
})

it('counts the addresses that led to the screen that was shown already', async () => {
  const { go, returnTo, screen } = await loadPage()
  await go('result')
  await go('list')
  location.hash = '#/list?unknown'
  await new Promise((resolve) => window.addEventListener('hashchange', resolve, { once: true }))
  await go('run')

  for (const name of ['list', 'result']) {
    returnTo([name])
    await expect.poll(screen).toBe(name)
  }
})
