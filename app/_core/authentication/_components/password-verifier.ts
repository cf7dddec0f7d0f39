import { reactive, ref } from 'vue'
import { useField } from '../../forms/field'
import type { Rules } from '../../forms/rules'
import { useLifetime } from '../../kernel/lifetime'
import { AuthorizationService } from '../authorization-service'

/**
 * The lowest score that is shown for a password which the service accepts, so that it does not look weak.
 */
const leastAccepted = 45

/**
 * Creates the field for a new password, which the authorization service scores. `email` returns the
 * user's e-mail address, which the service may take into account.
 */
export function usePasswordVerifier(rules: Rules = {}, email?: () => string | undefined) {
  const score = ref(0)
  const questions = useLifetime()

  async function check(password: string) {
    const question = questions.renew()
    const failed = { score: 0, valid: false }
    const asking = AuthorizationService().scorePassword(password, email?.())
    const answer = await asking.catch(() => failed)
    if (!question.isOver) {
      score.value = Math.floor(answer.valid ? Math.max(answer.score, leastAccepted) : answer.score)
    }
    // Reject if the request failed, so that the field offers to check the password again.
    return (await asking).valid
  }

  const field = useField('', { required: true, isVerbatim: true, ...rules, check })
  return reactive({ field, score })
}

export type PasswordVerifier = ReturnType<typeof usePasswordVerifier>
