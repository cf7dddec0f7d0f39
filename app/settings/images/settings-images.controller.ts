import { watchEffect } from 'vue'
import { SavedImages } from '@/_core/_components/network-avatar/saved-images'
import { CONFIG } from '@/_core/config/config'
import { SETTINGS_CONSTANTS } from '@/_core/config/settings-constants'
import { Connection } from '@/_core/device/connection'
import { AppCamera } from '@/_core/files/app-camera'
import { withQuery } from '@/_core/http/file-address'
import { announce, listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { Profile } from '@/_core/profile/profile'
import { currentSession } from '@/_core/session/session-lifetime'
import { alertFailure } from '@/_core/settings/alert-failure'
import { SettingsImage } from '@/_core/settings/settings-image'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { ModalCropImage } from '@/_core/ui/modal-crop-image'
import { UI } from '@/_core/ui/ui'
import { useAsyncData } from '@/_core/ui/use-async-data'
import { useImageSelection } from './image-selection'

const { imageTypeAvatar, events, eventSettingsImageSaved } = SETTINGS_CONSTANTS

export function SettingsImageController() {
  useScreenTitle('SETTINGS.IMAGE.AVATAR.TITLE')
  const session = currentSession()
  const choices = useLifetime()
  const { image, shown, requiredSize, select } = useImageSelection(
    currentScreen.value.params.imageType,
  )
  const isImageTypeAvatar = image.type === imageTypeAvatar
  const kind = isImageTypeAvatar ? 'avatar' : 'cover'
  const texts = `SETTINGS.IMAGE.${kind.toUpperCase()}`

  const profile = useAsyncData(() => Profile().get())
  const { savedAt } = SavedImages()
  const openedAt = Date.now()
  watchEffect(() => {
    // Add a time to the URL of the profile picture, so that a new picture is shown. Browsers cache pictures
    // by their URL, even across restarts of the app.
    const cache = Math.max(openedAt, savedAt.value ?? 0)
    const id = profile.data?.id
    if (id) image.current = withQuery(`${CONFIG.api.profile}${id}/${kind}`, { cache })
  })

  /**
   * Lets the user choose a picture with the function `open`. Must not wait for anything before calling it,
   * because browsers open a file dialog only as a direct result of a tap.
   */
  async function choose(open: () => Promise<File | undefined>) {
    const choice = choices.renew()
    select()
    const file = await open()
    if (!choice.isOver) select(file)
  }

  listen('resume-pending-result', (file) => {
    select(file)
    UI().loadingHide()
  })

  async function openCropImage() {
    const url = shown.value
    if (!image.isCroppable || !url || !requiredSize) return
    try {
      const crop = await ModalCropImage().open({ url, ...requiredSize })
      if (url === shown.value) image.base64 = crop.toDataURL('image/png')
    } catch (reason) {
      console.log('SettingsImageController: no crop', reason)
    }
  }

  async function submit() {
    // Check the connection before uploading the picture, because the upload does not always report that the
    // phone is offline.
    if (!Connection().isOnline()) return alertFailure(undefined, session)
    try {
      const [file] = await UI().loadingPromise(SettingsImage().upload, image)
      const { id } = file!
      await Profile().saveImage('me', kind, { id })
      FeedbackNotifications().success(`${texts}.SAVED`)
      if (isImageTypeAvatar) announce(events.avatarUpdated, id)
      announce(eventSettingsImageSaved)
    } catch (failure) {
      alertFailure(failure, session)
    }
  }

  return {
    image,
    isImageTypeAvatar,
    getImageUri: () => shown.value,
    getViewTitle: () => `${texts}.TITLE`,
    getPictureCamera: () => choose(() => AppCamera().getPictureCamera('user')),
    getPictureGallery: () => choose(AppCamera().getPictureGallery),
    openCropImage,
    submit,
  }
}
