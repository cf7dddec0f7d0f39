import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { HubsParticipantsSearch } from '@/_core/data/cavora-v2'
import type { HubParticipant } from '@/_core/data/records/participant'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'

const minLetters = 3
/** The time after the last keystroke before a search, in milliseconds. */
const delay = 300

export const nameOf = ({ profile, email }: HubParticipant) => profile?.name || email || ''

/** The state of a search field for participants of the hub. */
export function useParticipantSearch(paging: { limit?: number; page?: number } = {}) {
  const text = ref('')
  const typed = computed(() => text.value.trim())
  const lastSearch = shallowRef({ q: '', results: [] as HubParticipant[] })
  const searches = useLifetime()

  async function search(q: string, wait = 0) {
    const currentSearch = searches.renew()
    if (wait) await pause(wait)
    if (currentSearch.isOver) return
    const params = { hubsSlug: scope.hub!.slug, q, ...paging }
    // If the request fails, keep offering the results of the previous search.
    const results = await HubsParticipantsSearch.query(params).catch(reportUnexpected)
    if (results && !currentSearch.isOver) lastSearch.value = { q, results }
  }

  watch(typed, (q) => (q.length >= minLetters ? search(q, delay) : searches.renew()), {
    flush: 'sync',
  })

  const choices = computed(() => {
    const { q, results } = lastSearch.value
    if (typed.value.length < minLetters) return []
    if (q === typed.value) return results
    // Until the new results arrive, offer only those previous results that match the typed text.
    return results.filter((one) => nameOf(one).toLowerCase().includes(typed.value.toLowerCase()))
  })

  return reactive({
    typed,
    choices,
    hasNoResults: computed(
      () =>
        typed.value.length >= minLetters &&
        lastSearch.value.q === typed.value &&
        choices.value.length === 0,
    ),
    text: computed(() => text.value),
    type: (entry: string) => void (text.value = entry),
    search,
  })
}

export type ParticipantSearch = ReturnType<typeof useParticipantSearch>

/** Splits a name around the typed text, so that the match can be highlighted. */
export function splitAround(name: string, typed: string) {
  const start = name.toLowerCase().indexOf(typed.toLowerCase())
  if (start < 0) return { before: name, hit: '', after: '' }
  const end = start + typed.length
  return { before: name.slice(0, start), hit: name.slice(start, end), after: name.slice(end) }
}
