// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { openFromOutside } from './after-change'
import { currentScreen, registerScreen, router } from './router'

it('opens a link that started the app only after the first screen is shown', async () => {
  for (const name of ['first', 'linked']) registerScreen({ name, url: `/${name}` })
  const opening = openFromOutside(() => router.stateService.go('linked'))
  await router.stateService.go('first')
  await opening
  expect(currentScreen.value.name).toBe('linked')
})
