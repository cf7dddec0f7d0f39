import { shallowRef } from 'vue'
import { ProfilesV3 } from '@/_core/data/profile-v3'
import type { NetworkContact } from '@/_core/data/social/types'
import { classifyFailure } from '@/_core/http/classify-failure'
import { useLifetime } from '@/_core/kernel/lifetime'
import { NetworkService } from '@/_core/network/network-service'

/** The additional data that the service returns with each person, such as their biography. */
export const data = ['BIOGRAPHY', 'STATISTICS', 'CONNECTED']

/** Loads the person that a screen is about. The id "me" stands for the user. */
export function useContact(profilesId: string) {
  const contact = shallowRef<NetworkContact>()
  const loads = useLifetime()

  async function loadContact() {
    const load = loads.renew()
    const socialnetwork = NetworkService().getNetworksInstancesId()
    const answer = await ProfilesV3.get({ profilesId, data, socialnetwork })
    // Keep the same object and update its fields: if the user has just tapped "Follow", the result of that
    // request is written to this object.
    if (!load.isOver) contact.value = Object.assign(contact.value ?? answer, answer)
  }

  /**
   * Loads the person together with a page of their followers or entries. Fails if one of the two requests
   * fails.
   */
  async function withContact<T>(page: Promise<T[]>) {
    try {
      return (await Promise.all([page, contact.value ?? loadContact()]))[0]
    } catch (failure) {
      // Return an empty list if the service does not know the person. Their account may be deleted while
      // their entries still exist, and a retry would not help.
      if (classifyFailure(failure) !== 'failed') return []
      throw failure
    }
  }

  return { contact, loadContact, withContact }
}
