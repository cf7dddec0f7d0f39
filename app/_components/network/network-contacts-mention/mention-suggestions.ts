import { reactive, ref } from 'vue'
import { ProfilesV3 } from '@/_core/data/profile-v3'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { useLifetime } from '@/_core/kernel/lifetime'
import type { Optional } from '@/_core/kernel/optional'
import { pause } from '@/_core/kernel/pause'
import { NetworkService } from '@/_core/network/network-service'
import type { Person } from './mentions'

/** A person or a hashtag that the service suggests for a mention. */
export type Choice = Optional<{
  id: number
  profilesId: number
  tag: string
  name: string
  fullName: string
  firstname: string
  lastName: string
}>

/** Returns the name with which the list of suggestions shows a person or a hashtag. */
export const getMentionChoice = ({ tag, fullName, name, firstname, lastName }: Choice) =>
  tag || fullName || name || [firstname, lastName].filter(Boolean).join(' ')

/** Whether a suggestion has a name. The list leaves out suggestions without one. */
const isMentionValid = (choice: Choice) => getMentionChoice(choice) !== ''

/** Returns the id and label with which a chosen suggestion is stored in the text. */
export const personOf = (choice: Choice): Person => ({
  id: String(choice.id ?? choice.tag),
  label: choice.tag || choice.name || getMentionChoice(choice),
})

/** The minimum time (ms) before suggestions appear, so that they don't flicker while the user types. */
const minimumDelay = 300

export function useMentionSuggestions() {
  const searches = useLifetime()
  const choices = ref<Choice[]>([])
  const isLoading = ref(false)

  async function findChoices(q: string, mentioned: Person[]) {
    const thisSearch = searches.renew()
    isLoading.value = true
    const socialnetwork = NetworkService().getActive()?.instanceId
    const request = ProfilesV3.query({ page: 0, limit: 5, q, socialnetwork }).catch(
      reportUnexpected,
    )
    const [found] = await Promise.all([request, pause(minimumDelay)])
    if (thisSearch.isOver) return

    const isNew = ({ id, label }: Person) =>
      !mentioned.some((person) => person.id === id && person.label === label)
    choices.value = [...(found ?? [])].filter((one) => isMentionValid(one) && isNew(personOf(one)))
    isLoading.value = false
  }

  function close() {
    searches.renew()
    choices.value = []
    isLoading.value = false
  }

  return reactive({ choices, isLoading, findChoices, close })
}
