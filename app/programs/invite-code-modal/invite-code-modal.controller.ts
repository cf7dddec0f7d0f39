import { useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import { currentSession } from '@/_core/session/session-lifetime'
import { alertFailure } from '@/_core/settings/alert-failure'
import { AppToast } from '@/_core/ui/app-toast'
import { InviteCodeModal, inviteCodePattern } from './invite-code-modal'

export function InviteCodeModalController() {
  const session = currentSession()
  const inviteCode = useField('', { required: true, pattern: inviteCodePattern })

  async function submit(model: { inviteCode: string }) {
    try {
      await InviteCodeModal().save(model)
    } catch (failure) {
      return alertFailure(failure, session)
    }
    void AppToast().show('INVITE OK')
    InviteCodeModal().confirm()
  }

  return { inviteCode, form: useForm({ inviteCode }, submit) }
}
