/*
 * Measures the settings: how soon the profile form stands after its answers, and what a large
 * photo costs in time and memory. The picture scenes share one path: `openWithPhoto` replaces the
 * click on file inputs while the app opens, and each `preview` then taps the button and receives
 * that photo. Without the first step there is no photo to choose.
 */
import { type Action, go, tap } from './actions.ts'
import { forMemory, megabytes, ms, type Scene, type Stage } from './scene.ts'

const onSlowPhone = { slowdown: 4, isMember: true }

/**
 * Simulates a phone's camera: creates a photo of 12 megapixels, which every file input of the page returns
 * from then on.
 */
const takePhoto: Action = `{
  const canvas = new OffscreenCanvas(4000, 3000)
  const brush = canvas.getContext('2d')
  for (let spot = 0; spot < 20000; spot++) {
    brush.fillStyle = 'hsl(' + Math.random() * 360 + ' 50% 50%)'
    brush.fillRect(Math.random() * 4000, Math.random() * 3000, 60, 60)
  }
  const photo = await canvas.convertToBlob({ type: 'image/jpeg' })
  HTMLInputElement.prototype.click = function () {
    const chosen = new DataTransfer()
    chosen.items.add(new File([photo], 'photo.jpg', { type: photo.type }))
    this.files = chosen.files
    this.dispatchEvent(new Event('change'))
  }
}`

/**
 * The pause lets the app handle the tap before the image is looked up. `decode` resolves only when
 * the image is decoded, so the time that `show` returns includes the decoding.
 */
const choosePhoto: Action = `
  ${tap('.picture__buttons [fill=outline]')}
  await new Promise((resolve) => setTimeout(resolve))
  await document.querySelector('.picture img').decode()`

/**
 * `open` runs the preparation before it slows the phone down, so painting the photo takes no part
 * in the measurement.
 */
const openWithPhoto = ({ phone }: Stage) =>
  phone.open('settings/images/1', '.picture img', takePhoto)

const preview = ({ phone }: Stage) => phone.show(choosePhoto, '.picture__crop')

export const settingsScenes: Record<string, Scene> = {
  'profile-form': {
    about: 'the main form of the profile, with its time zones',
    ...onSlowPhone,
    async measure({ phone }) {
      await phone.open('settings/profile', '.settings-row')
      // The time starts with the later of the two answers.
      const [form] = await phone.fromAnswer(
        ['/locations/country', '/locations/timezone'],
        go('settings/profile/main'),
        '#timezone_field',
      )
      return { 'from the answers to the form': ms(form) }
    },
  },

  'profile-picture': {
    about: 'a picture of 12 megapixels',
    ...onSlowPhone,
    async measure(stage) {
      await openWithPhoto(stage)
      return { 'from the choice to the preview': ms(await preview(stage)) }
    },
  },

  'many-pictures': {
    about: 'ten such pictures, one after the other',
    ...forMemory,
    isMember: true,
    async measure(stage) {
      await openWithPhoto(stage)
      await preview(stage)
      const first = await stage.phone.memory()
      // Starts at 1 because one preview came before the first reading: nine more make ten.
      for (let count = 1; count < 10; count++) await preview(stage)
      return { 'more memory than after one': megabytes((await stage.phone.memory()) - first) }
    },
  },
}
