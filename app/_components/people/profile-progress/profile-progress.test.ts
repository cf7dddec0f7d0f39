// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive, ref } from 'vue'
import { announce } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { resetServices } from '@/_core/kernel/service'
import type { Hub } from '@/_core/tenant/hub'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { measureCompleteness } from './completeness'
import { ProfileProgressController } from './profile-progress.controller'
import { useRingMotion } from './ring-motion'

const platform = usePlatform()
let widget = effectScope()
beforeEach(async () => {
  widget = effectScope()
  scope.hub = { slug: 'demo' } as Hub
  localStorage.clear()
  await platform.signIn()
})
afterEach(() => {
  widget.stop()
  resetServices()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

function open() {
  const isShown = ref(true)
  return { isShown, ...widget.run(() => ProfileProgressController(() => 41, isShown))! }
}

it.each([
  [{ avatar: undefined, biography: '' }, 80, 'UPLOAD_YOUR_AVATAR'],
  [{ biography: '', country: '' }, 75, 'COMPLETE_YOUR_BIOGRAPHY'],
  [{ timezone: undefined, biography: null }, 85, 'COMPLETE_YOUR_PROFILE'],
])(
  'a profile with %o is %d percent complete, and the button below has the label %s',
  (gaps, percent, label) => {
    const tomas = platform.records.people[1]!
    expect(measureCompleteness({ ...tomas, ...gaps })).toMatchObject({ percent, action: { label } })
  },
)

it.each([
  [undefined, true],
  [14, true],
  [16, false],
])(
  'shows the profile progress to users who have never seen it (undefined) or saw it in the last 15 days. Last seen %s days ago, shown: %s',
  async (days, isOpen) => {
    const before = Date.now()
    if (days) localStorage.setItem('demo.profile-progress', String(before - days * 86_400_000))
    const { isShown, completeness } = open()
    expect(isShown.value).toBe(isOpen)
    expect(Number(localStorage.getItem('demo.profile-progress')) >= before).toBe(isOpen)
    if (isOpen) await expect.poll(() => completeness.value?.percent).toBe(75)
  },
)

it('the profile progress updates after the user saves a picture, and disappears when the profile is complete', async () => {
  const { isShown, completeness } = open()
  await expect.poll(() => completeness.value?.percent).toBe(75)
  Object.assign(platform.records.people[0]!, { biography: 'Bakes.', timezone: 'UTC' })
  announce('event-settings-image-saved')
  await expect.poll(() => isShown.value).toBe(false)
})

it('animates the progress ring after a delay, but not if the user prefers reduced motion', async () => {
  vi.useFakeTimers()
  const wish = { matches: false }
  vi.stubGlobal('matchMedia', () => wish)
  const motion = reactive({ percent: 80, duration: 3000, easing: 'bounce' })
  const ring = widget.run(() => useRingMotion(() => motion))!
  const after = (time: number) => (vi.advanceTimersByTime(time), Math.round(ring.percent))
  expect([after(740), after(660) > 20, after(1620), vi.getTimerCount()]).toEqual([0, true, 80, 0])

  wish.matches = true
  motion.percent = 90
  await nextTick()
  expect([ring.percent, vi.getTimerCount()]).toEqual([90, 0])
})
