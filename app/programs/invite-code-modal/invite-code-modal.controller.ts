import { useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import type { HttpFailure } from '@/_core/http/request'
import { translate } from '@/_core/i18n/translate'
import { currentSession } from '@/_core/session/session-lifetime'
import { AppToast } from '@/_core/ui/app-toast'
import { errorLines } from '@/_core/ui/error-lines'
import { failureText } from '@/_core/ui/failure-text'
import { Popup } from '@/_core/ui/popup'
import { InviteCodeModal, inviteCodePattern } from './invite-code-modal'

export function InviteCodeModalController() {
  const session = currentSession()
  const inviteCode = useField('', { required: true, pattern: inviteCodePattern })

  async function submit(model: { inviteCode: string }) {
    try {
      await InviteCodeModal().save(model)
    } catch (failure) {
      if (session.isOver) return
      const { data } = failure as HttpFailure
      // Show a general error message if the service has sent none, because the alert would be empty.
      return void Popup().alertError(
        errorLines(data) ? data : { response: translate(failureText()) },
      )
    }
    void AppToast().show('INVITE OK')
    InviteCodeModal().confirm()
  }

  return { inviteCode, form: useForm({ inviteCode }, submit) }
}
