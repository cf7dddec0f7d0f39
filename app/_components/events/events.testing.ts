import { effectScope } from 'vue'
import { afterEach, beforeEach, vi } from 'vitest'
import { scope } from '@/_core/kernel/scope'
import { resetServices } from '@/_core/kernel/service'
import { usePlatform } from '../../../platform/for-unit-tests'

/** For tests: signs in the demo hub's administrator before each test, and ends all controllers after it. */
export function useEventScreen() {
  const platform = usePlatform()
  let screen: ReturnType<typeof effectScope>

  beforeEach(async () => {
    await platform.signIn(43)
    const hub = { id: 1, slug: 'demo', settings: { hasEvents: true } }
    Object.assign(scope, { hub, isLogged: true, isAdministrator: true, user: undefined })
    screen = effectScope()
  })
  afterEach(() => {
    screen.stop()
    vi.restoreAllMocks()
    resetServices()
  })

  return {
    platform,
    show: <T>(controller: () => T) => screen.run(controller)!,
    leave: () => screen.stop(),
    webinarOf: (token: string) => platform.records.webinars.find((one) => one.token === token)!,
  }
}
