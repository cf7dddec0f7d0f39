import { computed, ref, shallowRef, watch } from 'vue'
import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import { avatarAddress } from '@/_core/http/file-address'
import { announce, listen } from '@/_core/kernel/events'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { Profile, type UserProfile } from '@/_core/profile/profile'
import { currentSession } from '@/_core/session/session-lifetime'
import { alertFailure } from '@/_core/settings/alert-failure'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

export interface ProfileCardInputs {
  /** Without it, the card is the user's own. */
  profileId?: number
}

const covers = 9
const { eventSettingsImageSaved } = SETTINGS_CONSTANTS

export function ProfileCardController(inputs: ProfileCardInputs) {
  const loads = useLifetime()
  const loaded = shallowRef<UserProfile>()
  const cover = ref('')
  const avatar = ref('')

  async function load() {
    const current = loads.renew()
    const reading = Profile()
      .get(inputs.profileId)
      .catch(() => undefined)
    // A card that waits for the read pushes the menu below it down. The result also updates `scope.user`.
    const found = (!inputs.profileId && scope.user) || (await reading)
    if (current.isOver) return
    loaded.value = found
    if (!found) return
    const number = 1 + Math.floor(Math.random() * covers)
    cover.value = `assets/images/profile/profile-card-background-${number}.jpg`
    // Browsers keep a picture by its address.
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
  // The user's own may come at a second try.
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
    /** A card that stays open, as in a menu, shows what the user has saved meanwhile. */
    profile: computed(() =>
      isSameId(loaded.value?.id, scope.user?.id) ? scope.user : loaded.value,
    ),
    cover,
    avatar,

    /** For a view that uploads a picture itself. */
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
