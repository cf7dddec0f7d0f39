// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest'
import { AppHistory } from './app-history'
import { currentScreen, router } from './router'

const go = (name: string, location: true | 'replace' = true) =>
  router.stateService.go(name, {}, { location })
const screen = () => currentScreen.value.name

beforeAll(() => {
  for (const name of ['list', 'run', 'result']) {
    router.stateRegistry.register({ name, url: `/${name}` })
  }
  router.urlService.listen()
})

it('opens the named screen where nothing lies behind, and else walks back', async () => {
  const { goBack, nextViewOptions } = AppHistory()

  // Opened by a notification: no screen was shown before.
  await go('run')
  await goBack(-1, 'list')
  expect(screen()).toBe('list')

  await go('run')
  await go('result', 'replace')
  goBack(-1, 'run')
  await expect.poll(screen).toBe('list')
  goBack(1, 'run')
  await expect.poll(screen).toBe('result')

  nextViewOptions({ historyRoot: true })
  await go('run')
  await goBack(-1, 'list')
  expect(screen()).toBe('list')
})
