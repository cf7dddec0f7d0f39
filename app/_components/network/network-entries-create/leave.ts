import { landingState } from '@/_core/config/app'
import { goBack } from '@/_core/navigation/go-back'
import { router } from '@/_core/navigation/router'

/** Leaves the composer's screen: for the named one, the one above it, or the one before it. */
export function leave(redirectState: string | undefined, { reload }: { reload: boolean }) {
  const { stateRegistry, stateService, globals } = router
  const target = redirectState ? stateRegistry.get(redirectState) : globals.$current.parent?.self
  if (target && !target.abstract) void stateService.go(target, {}, { reload: reload && target })
  else goBack(landingState())
}
