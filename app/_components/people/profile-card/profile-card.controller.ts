import { computed, ref, shallowRef, watch } from 'vue'
import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import { avatarAddress } from '@/_core/http/file-address'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { announce, listen } from '@/_core/kernel/events'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { Profile, type UserProfile } from '@/_core/profile/profile'
import { currentSession } from '@/_core/session/session-lifetime'
import { alertFailure } from '@/_core/settings/alert-failure'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

export interface ProfileCardInputs {
  /** The id of the person whose profile the card shows. By default, that of the signed-in user. */
  profileId?: number
}

const numberOfCovers = 9
const { eventSettingsImageSaved } = SETTINGS_CONSTANTS

export function ProfileCardController(inputs: ProfileCardInputs) {
  const loads = useLifetime()
  const loaded = shallowRef<UserProfile>()
  const cover = ref('')
  const avatar = ref('')

  async function load() {
    const current = loads.renew()
    const reading = Profile().get(inputs.profileId).catch(reportUnexpected)
    // If the user's profile has loaded before, show it without waiting for the response: a card that appears
    // late pushes the menu below it down. The response updates `scope.user`, and with it the card.
    const found = (!inputs.profileId && scope.user) || (await reading)
    if (current.isOver) return
    loaded.value = found
    if (!found) return
    const number = 1 + Math.floor(Math.random() * numberOfCovers)
    cover.value = `assets/images/profile/profile-card-background-${number}.jpg`
    // The random number changes the picture's URL, so that the browser does not show an old picture from its
    // cache.
    const cache = Math.random() * 10_000
    avatar.value = avatarAddress(found.id, {
      format: 'thumbnail',
      width: 48,
      height: 48,
      smart: true,
      cache,
    })
  }

  watch(() => inputs.profileId, load, { immediate: true })
  // Load the card when the user's profile arrives. That may be late, if the app could not load it at the
  // start.
  watch(
    () => scope.user?.id,
    (id) => id && load(),
  )
  listen('authentication:logged:in', load)
  listen(eventSettingsImageSaved, load)
  listen('authentication:logged:out', () => {
    loads.renew()
    loaded.value = undefined
  })

  return {
    /**
     * The profile that the card shows. For the signed-in user this is `scope.user`, so that an open card also
     * shows the changes that they save.
     */
    profile: computed(() =>
      isSameId(loaded.value?.id, scope.user?.id) ? scope.user : loaded.value,
    ),
    cover,
    avatar,

    /** Saves an uploaded file as the user's picture. Only for views that upload the picture themselves. */
    async submitAvatar([file]: { id: number }[]) {
      if (!file) return
      const session = currentSession()
      try {
        await Profile().saveImage('me', 'avatar', { id: file.id })
        FeedbackNotifications().success('SETTINGS.IMAGE.AVATAR.SAVED')
        announce(eventSettingsImageSaved)
      } catch (failure) {
        alertFailure(failure, session)
      }
    },
  }
}
