import type { Course } from '@/_core/tenant/course'

export interface InviteModel {
  modal: { title: string; administratorInvitation?: string }
  invite: {
    emails: string[]
    userPresetId?: number
    message?: string
    sendInvitationEmail: boolean
  }
  emailEntry?: string
  userPresets: { id: number; name: string; roleName: string }[]
  UserSearch: { receptor: unknown[] }
  course?: Course
  saving?: boolean
  userImporter: { open(): void }
  addEmail(event: Event): void
  validEmail(): boolean
  removeEmail(email: string): void
  send(event: Event): void
}
