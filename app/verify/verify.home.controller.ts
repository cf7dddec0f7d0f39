import { APP } from '@/_core/config/app'
import { useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import { scope } from '@/_core/kernel/scope'
import { Metadata } from '@/_core/navigation/metadata'
import { router } from '@/_core/navigation/router'

export function VerifyHomeController() {
  scope.state.title = APP.authentication.brand.name
  Metadata().title(`Certificate Validator | ${scope.state.title}`)

  const identifier = useField('', { required: true, isVerbatim: true })
  const form = useForm({ identifier }, async ({ identifier: certificatesIdentifier }) => {
    void router.stateService.go('verify.read', { certificatesIdentifier })
  })
  return { identifier, form }
}
