import { reactive } from 'vue'
import { ENVIRONMENT } from '@/_core/config/environment'
import { scope } from '@/_core/kernel/scope'
import { service } from '@/_core/kernel/service'
import { deviceStorage } from '@/_core/kernel/storage'
import { router } from '@/_core/navigation/router'

/** The date until which the cookie notice also said that the cookie policy had been updated. */
const policyUpdateEnd = new Date(2018, 7, 1)

/**
 * The state of the cookie notice. If a screen shows several notices, they share this state, so that a
 * transition counts only once.
 */
export const CookieNotice = service('CookieNotice', () => {
  const accepted = `${scope.hub?.slug}.read`
  const policyRead = `${accepted}.new.policy`
  const isForDevelopers = ['DEVELOPMENT', 'LOCAL'].includes(ENVIRONMENT.name)

  const notice = reactive({
    showCookieWarning: !isForDevelopers && !deviceStorage.getItem(accepted),
    showPolicyUpdate: new Date() < policyUpdateEnd && !deviceStorage.getItem(policyRead),

    closeCookieWarning() {
      deviceStorage.setItem(accepted, '1')
      notice.showCookieWarning = false
    },
    closePolicyUpdate() {
      deviceStorage.setItem(policyRead, '1')
      notice.showPolicyUpdate = false
    },
  })

  // Opening two more screens counts as consent to the cookies.
  let moves = 0
  const count = () => void (++moves === 2 && notice.closeCookieWarning())
  if (notice.showCookieWarning) router.transitionService.onSuccess({}, count, { invokeLimit: 2 })

  return notice
})
