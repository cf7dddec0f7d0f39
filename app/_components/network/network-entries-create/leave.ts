import { landingState } from '@/_core/config/app'
import { goBack } from '@/_core/navigation/go-back'
import { router } from '@/_core/navigation/router'

/** Leaves the composer's screen. Opens `redirectState` or the parent state, or goes back if there is none. */
export function leave(redirectState: string | undefined, { reload }: { reload: boolean }) {
  const { stateRegistry, stateService, globals } = router
  const target = redirectState ? stateRegistry.get(redirectState) : globals.$current.parent?.self
  if (target && !target.abstract) void stateService.go(target, {}, { reload: reload && target })
  else goBack(landingState())
}
