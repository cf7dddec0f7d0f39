import type { HubParticipant } from '@/_core/data/records/participant'
import { timeString } from '@/_core/dates/time-string'
import { translate } from '@/_core/i18n/translate'

export interface Label {
  text: string
  tone?: 'information' | 'success' | 'warning' | 'danger'
  icon?: string
}

/** Adds to a text how long ago a date was: "Activated (2 days ago)". */
export function withTime(text: string, date?: string | null) {
  const time = timeString(date)
  return time ? `${text} (${time})` : text
}

export function timeLabels({ invitationDate, activationDate, lastLogin }: HubParticipant) {
  const labels: Label[] = [
    activationDate
      ? { text: withTime(translate('ACTIVATED'), activationDate), tone: 'success' }
      : { text: withTime(translate('PENDING'), invitationDate), tone: 'warning' },
  ]
  if (lastLogin) labels.push({ text: withTime(translate('LAST_LOGIN'), lastLogin) })
  return labels
}

export function roleLabels(participant: HubParticipant) {
  const labels: Label[] = []
  const tone = 'information'
  if (participant.type === 'ADMINISTRATOR') {
    const regionsLength = participant.administeredRegions?.length
    labels.push(
      regionsLength
        ? { text: translate('ADMIN_OF_X_REGIONS', { regionsLength }), tone }
        : { text: translate('GLOBAL_ADMIN'), tone, icon: 'fa-globe' },
    )
  }
  if (participant.localAdministrator) labels.push({ text: translate('COURSE_ADMIN'), tone })
  if (participant.exclusiveContent) labels.push({ text: translate('EXCLUSIVE_CONTENT'), tone })
  if (participant.blocked) labels.push({ text: translate('USER_BLOCKED'), tone: 'danger' })
  return labels
}
