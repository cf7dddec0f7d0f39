import { reactive, ref, shallowRef, watch } from 'vue'
import { EMAIL_PATTERN } from '@/_core/authentication/user-name'
import type { HubParticipant } from '@/_core/data/records/participant'
import { AppPlatform } from '@/_core/device/app-platform'
import { useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import { inviteeOf, type WebinarInvitee } from '../webinar/invitee'
import { useParticipantSearch } from '../webinar/participant-search'

const names = ['firstname', 'lastname', 'email'] as const

/** A list of people, and the form in which one of them is found, typed or changed. */
export function CavoraWebinarsInvitationModalController() {
  const name = { required: true, minlength: 2, maxlength: 255 }
  const fields = {
    firstname: useField('', name),
    lastname: useField('', name),
    email: useField('', { required: true, minlength: 6, pattern: EMAIL_PATTERN }),
  }
  const form = useForm(fields, async () => add())
  const search = useParticipantSearch({ limit: 10, page: 0 })

  /** The latest first. */
  const panelists = reactive<WebinarInvitee[]>([])
  const isEditing = ref(false)
  /** The entry of the list that the form shows; without one, the form is for a new person. */
  const listed = shallowRef<WebinarInvitee>()
  /** What the search has found of the new person. */
  const hit = shallowRef<WebinarInvitee>()
  const locked = ref<string[]>([])

  function fill(person?: WebinarInvitee) {
    for (const name of names) {
      fields[name].entry = ''
      fields[name].settle()
      fields[name].entry = person?.[name] ?? ''
    }
  }

  /** A listed person keeps what was changed, as far as it is valid. */
  function clear() {
    const person = listed.value
    if (person) for (const name of names) person[name] = fields[name].value || person[name]
    listed.value = hit.value = undefined
    locked.value = []
    fill()
  }

  function edit(person?: WebinarInvitee) {
    isEditing.value = true
    listed.value = person
    fill(person)
    // So that there are choices before anything was asked.
    void search.search('A')
  }

  function cancel() {
    clear()
    search.type('')
    isEditing.value = false
  }

  function add() {
    if (!listed.value) {
      panelists.unshift({ id: hit.value?.id ?? null, email: null, firstname: null, lastname: null })
      listed.value = panelists[0]
    }
    cancel()
  }

  // Else the phone's key closes the dialog, and whoever is listed goes with it.
  watch(
    () => isEditing.value && panelists.length > 0,
    (leadsToList, _, onCleanup) => {
      if (leadsToList) onCleanup(AppPlatform().registerBackButtonAction(cancel, 200))
    },
  )
  edit()

  return reactive({
    fields,
    form,
    search,
    panelists,
    isEditing,
    listed,
    locked,
    edit,
    cancel,
    clear,
    select(participant: HubParticipant) {
      hit.value = inviteeOf(participant)
      fill(hit.value)
      // What the hub does not know of them has to be typed.
      locked.value = names.filter((name) => !fields[name].error)
      void search.search('A')
    },
    remove(position: number) {
      panelists.splice(position, 1)
      if (panelists.length === 0) edit()
    },
  })
}
