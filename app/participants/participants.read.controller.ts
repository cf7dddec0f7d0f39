import type { HubParticipant } from '@/_core/data/records/participant'
import { entryData } from '@/_core/navigation/entry-data'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function ParticipantsReadController() {
  const participant = entryData<HubParticipant>('participant')
  useScreenTitle(() => participant.profile?.name || participant.email || '', null)
  return { participant }
}
