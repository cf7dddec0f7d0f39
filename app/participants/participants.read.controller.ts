import type { HubParticipant } from '@/_core/data/records/participant'
import { guardResult } from '@/_core/navigation/guard-result'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function ParticipantsReadController() {
  const participant = guardResult<HubParticipant>('participant')
  useScreenTitle(() => participant.profile?.name || participant.email || '', null)
  return { participant }
}
