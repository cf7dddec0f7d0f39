import { computed, reactive, ref } from 'vue'
import type { FieldDefinition } from '@/_core/forms/format-model'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { Profile, type UserProfile } from '@/_core/profile/profile'
import { currentSession } from '@/_core/session/session-lifetime'
import { alertFailure } from '@/_core/settings/alert-failure'
import { SettingsProfile } from '@/_core/settings/settings-profile'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { UI } from '@/_core/ui/ui'
import { useAsyncData } from '@/_core/ui/use-async-data'

type Definitions = Record<string, FieldDefinition>

interface ProfileFormOptions {
  /**
   * The translation key of the screen's title. `savedText` is the translation key of the message after
   * saving.
   */
  title: string
  savedText: string
  getDefinitions(): Definitions | Promise<Definitions>
  send(changes: Partial<UserProfile>): Promise<UserProfile>
}

export type ProfileForm = ReturnType<typeof useProfileForm>

/** A form for a copy of the user's profile. It does not validate its fields, since the service does. */
export function useProfileForm({ title, savedText, getDefinitions, send }: ProfileFormOptions) {
  useScreenTitle(title)
  const session = currentSession()
  const isBusy = ref(false)

  function build(profile: UserProfile, definitions: Definitions) {
    const backup = SettingsProfile().formatModel(profile, definitions)
    return { definitions, backup, fields: reactive(backup.map((field) => ({ ...field }))) }
  }

  const read = useAsyncData(async () =>
    build(...(await Promise.all([Profile().get(), getDefinitions()]))),
  )

  /**
   * The fields that the user has changed. Only these are written to the profile, so that saving does not
   * alter the others.
   */
  const edited = computed(() => {
    const { fields = [], backup = [] } = read.data ?? {}
    return fields.filter(({ value }, at) => value !== backup[at]?.value)
  })

  async function save() {
    if (!read.data || isBusy.value) return
    isBusy.value = true
    try {
      const saved = await UI().loadingPromise(send, SettingsProfile().formatPayload(edited.value))
      read.data = build(saved, read.data.definitions)
      FeedbackNotifications().success(savedText)
    } catch (failure) {
      alertFailure(failure, session)
    }
    isBusy.value = false
  }

  return reactive({
    read,
    isBusy,
    isEdited: computed(() => edited.value.length > 0),
    getViewTitle: () => title,
    save,
  })
}
