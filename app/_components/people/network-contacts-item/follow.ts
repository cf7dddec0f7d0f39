import { ref } from 'vue'
import { ProfilesV3Following } from '@/_core/data/profile-v3'
import type { NetworkContact } from '@/_core/data/social/types'
import { NetworkService } from '@/_core/network/network-service'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Follows or unfollows a person. Their record changes only after the request has succeeded. */
export function useFollow(contact: () => NetworkContact) {
  const isPending = ref(false)

  async function follow() {
    if (isPending.value) return
    const person = contact()
    const wasFollowing = person.connection ? person.connection === 'CONNECTED' : person.following
    const relation = ProfilesV3Following.create({
      profilesId: person.id,
      socialnetwork: NetworkService().getNetworksInstancesId(),
    })
    isPending.value = true
    await (wasFollowing ? relation.destroy() : relation.save()).then(
      () => updateContact(person, !wasFollowing),
      () => FeedbackNotifications().error('FEEDBACK_REQUEST_ERROR'),
    )
    isPending.value = false
  }

  return { isPending, follow }
}

function updateContact(person: NetworkContact, isFollowing: boolean) {
  person.connection = isFollowing ? 'CONNECTED' : 'NOT_CONNECTED'
  person.following = isFollowing
  for (const counter of person.statistics.filter(({ slug }) => slug === 'followers')) {
    counter.total = Math.max((counter.total ?? 0) + (isFollowing ? 1 : -1), 0)
  }
}
