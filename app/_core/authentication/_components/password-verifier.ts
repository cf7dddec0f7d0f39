import { reactive, ref } from 'vue'
import { useField } from '../../forms/field'
import type { Rules } from '../../forms/rules'
import { useLifetime } from '../../kernel/lifetime'
import { AuthorizationService } from '../authorization-service'

/**
 * The lowest score that is shown for a password which the service accepts, so that it does not look weak.
 */
const minAcceptedScore = 45

/**
 * Creates the field for a new password, which the authorization service scores. `email` returns the
 * user's e-mail address, which the service may take into account.
 */
export function usePasswordVerifier(rules: Rules = {}, email?: () => string | undefined) {
  const score = ref(0)
  const requests = useLifetime()

  async function check(password: string) {
    const request = requests.renew()
    const failed = { score: 0, valid: false }
    const scoring = AuthorizationService().scorePassword(password, email?.())
    const result = await scoring.catch(() => failed)
    if (!request.isOver) {
      score.value = Math.floor(
        result.valid ? Math.max(result.score, minAcceptedScore) : result.score,
      )
    }
    // Reject if the request failed, so that the field offers to check the password again.
    return (await scoring).valid
  }

  const field = useField('', { required: true, isVerbatim: true, ...rules, check })
  return reactive({ field, score })
}

export type PasswordVerifier = ReturnType<typeof usePasswordVerifier>
