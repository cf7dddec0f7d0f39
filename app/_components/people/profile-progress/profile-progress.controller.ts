import { type Ref, shallowRef, watch } from 'vue'
import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { listen } from '@/_core/kernel/events'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { deviceStorage } from '@/_core/kernel/storage'
import { firstContent } from '@/_core/navigation/after-change'
import { Profile, type UserProfile } from '@/_core/profile/profile'
import { type Completeness, measureCompleteness } from './completeness'

const displayPeriod = 15 * 24 * 3600 * 1000

/** Returns whether to show the widget. If the user has not seen it for 15 days, it never appears again. */
function renewDisplayPeriod() {
  const key = `${scope.hub?.slug}.profile-progress`
  const lastShown = Number(deviceStorage.getItem(key)) || Date.now()
  if (lastShown <= Date.now() - displayPeriod) return false
  deviceStorage.setItem(key, String(Date.now()))
  return true
}

export function ProfileProgressController(
  profileId: () => number | undefined,
  showWidget: Ref<boolean | undefined>,
) {
  const completeness = shallowRef<Completeness>()
  const loads = useLifetime()

  async function load() {
    const current = loads.renew()
    const id = profileId()
    if (!id) return
    const profile = await Profile().clearCache(id).get(id).catch(reportUnexpected)
    if (!current.isOver && profile) show(profile)
  }

  function show(profile: UserProfile) {
    completeness.value = measureCompleteness(profile)
    if (completeness.value.percent === 100) showWidget.value = false
  }

  if (renewDisplayPeriod()) {
    // If the app has loaded the profile at its start, show that first. Request the newest version only after
    // the screen has its content.
    const isKnown = scope.user && isSameId(scope.user.id, profileId())
    if (isKnown) {
      show(scope.user!)
      void firstContent().then(() => void (loads.isOver || load()))
    }
    watch(profileId, load, { immediate: !isKnown })
    listen(SETTINGS_CONSTANTS.eventSettingsImageSaved, load)
  } else {
    showWidget.value = false
  }

  return { completeness }
}
