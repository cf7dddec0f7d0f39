// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest'
import { deviceStorage } from '../kernel/storage'
import { GuideTips } from './guide-tips'

const id = 'programsListWelcome'

function start() {
  GuideTips().init()
  return GuideTips().get(id) || expect.unreachable()
}

beforeEach(() => deviceStorage.removeItem('guide-tips'))

it.each([true, false])(
  'keeps a closed tip closed at the next start only if it is blocked (blocked: %s)',
  (isBlocked) => {
    GuideTips().update(id, Object.assign(start(), { isClosed: true, isBlocked }))
    expect(start().isClosed).toBe(isBlocked)
  },
)

it.each(['{', '5', '[]'])('restores the default tips if the stored text is %s', (stored) => {
  deviceStorage.setItem('guide-tips', stored)
  expect(start()).toMatchObject({ isClosed: false, isBlocked: false })
})
