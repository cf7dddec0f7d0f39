import { reactive, ref, shallowRef } from 'vue'
import { invitationOf, inviteeOf } from '@/_components/events/webinar/invitee'
import { invitePanelists, removePanelist } from '@/_components/events/webinar/panel'
import { useParticipantSearch } from '@/_components/events/webinar/participant-search'
import type { HubParticipant } from '@/_core/data/records/participant'
import type { WebinarPanelist } from '@/_core/data/records/webinar'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Lets an administrator invite and remove panelists. */
export function usePanel(token: string, loadPanelists: () => Promise<void>) {
  const chosen = shallowRef<HubParticipant[]>([])
  const savingPanelist = ref(false)

  const deselect = ({ id }: HubParticipant) =>
    void (chosen.value = chosen.value.filter((other) => other.id !== id))

  async function invite(person: HubParticipant) {
    const { profile } = person
    await invitePanelists(token, [
      profile?.id ? { id: profile.id } : invitationOf(inviteeOf(person)),
    ])
    deselect(person)
  }

  return reactive({
    search: useParticipantSearch(),
    chosen,
    savingPanelist,
    deselect,
    select(person: HubParticipant) {
      deselect(person)
      chosen.value = [...chosen.value, person]
    },

    /** Invites each person separately. Those who could not be invited stay selected. */
    async invitePanelist() {
      savingPanelist.value = true
      const outcomes = await Promise.allSettled(chosen.value.map(invite))
      savingPanelist.value = false
      if (chosen.value.length > 0) FeedbackNotifications().error(failureText())
      if (outcomes.some(({ status }) => status === 'fulfilled')) await loadPanelists()
    },

    async removePanelist(panelist: WebinarPanelist) {
      if (!(await removePanelist(token, panelist))) return
      chosen.value = []
      await loadPanelists()
    },
  })
}
