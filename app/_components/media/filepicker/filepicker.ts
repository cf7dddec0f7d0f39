import { ENVIRONMENT } from '@/_core/config/environment'
import { service } from '@/_core/kernel/service'
import { ModalService } from '@/_core/ui/modal-service'
import { type FilepickerOptions, presets } from './filepicker-options'

/** A file that the user has chosen. */
export interface FilepickerFile {
  id: number
  name: string
  url: string
  /** Such as "IMAGE". */
  type: string
  extension: string
  /** Of a link to elsewhere. */
  provider?: string
}

const { api, filepicker } = ENVIRONMENT
const page = `${api.components}/filepicker/?key=${filepicker.key}`
/** What the page is told, in its order. */
const fields = [
  'types',
  'modules',
  'upload',
  'url',
  'files',
  'client_id',
  'access_token',
  'language',
] as const

/** The platform's own page for choosing and uploading files, over the screen. */
export const Filepicker = service('Filepicker', () => {
  let isOpen = false

  return {
    /** Only this one is listened to, and told who the user is. */
    origin: new URL(page).origin,

    buildSrc: (options: FilepickerOptions) =>
      page + fields.map((name) => `&${name}=${options[name] ?? ''}`).join(''),

    /** Gives what the user has chosen: nothing while it is open already. */
    open(choice: string | FilepickerOptions = {}): Promise<FilepickerFile[]> | undefined {
      if (isOpen) return
      isOpen = true
      const chosen = typeof choice === 'string' ? presets[choice.toUpperCase()] : choice
      return ModalService()
        .open<FilepickerFile[]>({
          view: () => import('./filepicker.modal.mobile.vue'),
          data: { ...presets.DEFAULT, ...chosen },
        })
        .then((files) => files ?? [])
        .finally(() => (isOpen = false))
    },
  }
})
