// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { registerScreen, router } from '../navigation/router'
import { AppScroll } from './app-scroll'
import { syncAppFrame } from './app-frame.run'

it('scrolls to the top of a screen, unless its state or a transition to it has turned that off', async () => {
  const scrollTop = vi.fn()
  AppScroll.replace({ scrollTop })
  registerScreen({ name: 'list' })
  registerScreen({ name: 'step' })
  registerScreen({ name: 'room', data: { autoScroll: false } })
  syncAppFrame()

  for (const [screen, autoScroll, scrolls] of [
    ['list', undefined, 1],
    ['room', true, 0],
    ['step', false, 0],
    ['list', undefined, 1],
    ['step', undefined, 0],
  ] as const) {
    scrollTop.mockClear()
    await router.stateService.go(screen, {}, { custom: { autoScroll } })
    expect(scrollTop, screen).toHaveBeenCalledTimes(scrolls)
  }
})
