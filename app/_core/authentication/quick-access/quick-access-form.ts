import { useField } from '../../forms/field'
import { type Form, useForm } from '../../forms/form'
import { FeedbackNotifications } from '../../ui/feedback-notifications'
import { AuthenticationInterface } from '../authentication-interface'
import { codePattern } from './quick-access'

export const useCode = () => useField('', { required: true, pattern: codePattern })

type Codes = Record<string, ReturnType<typeof useCode>>

/** A form whose codes are taken to `act`; what that refuses is told, else the user goes on. */
export function useQuickAccessForm<C extends Codes>(
  codes: C,
  act: (entries: Record<keyof C, string>) => void,
): Form {
  return useForm(codes, (entries) => follow(() => act(entries as Record<keyof C, string>)))
}

export async function follow(act: () => void) {
  try {
    act()
  } catch (refusal) {
    return FeedbackNotifications().warning((refusal as { error: string }).error)
  }
  await AuthenticationInterface().endLogIn()
}
