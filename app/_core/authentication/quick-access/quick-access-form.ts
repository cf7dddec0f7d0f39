import { useField } from '../../forms/field'
import { type Form, useForm } from '../../forms/form'
import { translate } from '../../i18n/translate'
import { QUICK_ACCESS_PATTERN, type CodeRefusal } from '../../session/quick-access'
import { FeedbackNotifications } from '../../ui/feedback-notifications/feedback-notifications'
import { AuthenticationInterface } from '../authentication-interface'

export const useCodeField = () => useField('', { required: true, pattern: QUICK_ACCESS_PATTERN })

type Codes = Record<string, ReturnType<typeof useCodeField>>

/**
 * Creates a form for quick-access codes. Submitting it passes the codes to `act`, then completes the
 * sign-in. If `act` throws, its error message is shown.
 */
export function useQuickAccessForm<C extends Codes>(
  codes: C,
  act: (entries: Record<keyof C, string>) => void,
): Form {
  return useForm(codes, (entries) =>
    finishSignInAfter(() => act(entries as Record<keyof C, string>)),
  )
}

export async function finishSignInAfter(act: () => void) {
  try {
    act()
  } catch (refusal) {
    const { error, tries } = refusal as CodeRefusal
    return FeedbackNotifications().warning(tries ? translate(error) + tries : error)
  }
  await AuthenticationInterface().endLogIn()
}
