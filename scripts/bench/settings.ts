import { type Action, go, tap } from './actions.ts'
import { megabytes, ms, type Scene } from './scene.ts'

const onSlowPhone = { slowdown: 4, isMember: true }

/** Makes a photo of 12 megapixels, which the chooser gives from then on. */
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

const choosePhoto: Action = `
  ${tap('.picture__buttons [fill=outline]')}
  await new Promise((resolve) => setTimeout(resolve))
  await document.querySelector('.picture img').decode()`

export const settingsScenes: Record<string, Scene> = {
  'profile-form': {
    about: 'the main form of the profile, with its time zones',
    ...onSlowPhone,
    async measure({ phone }) {
      await phone.start('settings/profile', '.settings-row')
      const [form] = await phone.fromAnswer(
        '/locations/',
        go('settings/profile/main'),
        '#timezone_field',
      )
      return { 'from the answers to the form': ms(form) }
    },
  },

  'profile-picture': {
    about: 'ten pictures of 12 megapixels, one after the other',
    ...onSlowPhone,
    async measure({ phone }) {
      await phone.start('settings/images/1', '.picture img')
      await phone.play(takePhoto)
      const preview = await phone.show(choosePhoto, '.picture__crop')
      const first = await phone.memory()
      for (let count = 1; count < 10; count++) await phone.show(choosePhoto, '.picture__crop')
      return {
        'from the choice to the preview': ms(preview),
        'memory beyond that of the first': megabytes((await phone.memory()) - first),
      }
    },
  },
}
