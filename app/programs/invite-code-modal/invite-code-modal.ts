import { OrvaneFollow } from '@/_core/data/small-services'
import { service } from '@/_core/kernel/service'
import { AppModal } from '@/_core/ui/app-modal'

/** The format of an invite code: four capital letters and three digits, in any order. */
export const inviteCodePattern = /^(?=(.*\d){3})(?=(.*[A-Z]){4})[A-Z\d]{7}$/

/**
 * Asks for an invite code, which users get from a care provider. `open` resolves only if a code is accepted.
 */
export const InviteCodeModal = service('InviteCodeModal', () => ({
  ...AppModal().fromTemplateUrl(() => import('./invite-code-modal.mobile.vue')),
  save: (model: { inviteCode: string }) => OrvaneFollow().all('invite-code').post(model),
}))
