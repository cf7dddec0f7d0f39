import { ENVIRONMENT } from '@/_core/config/environment'
import { service } from '@/_core/kernel/service'
import { ModalService } from '@/_core/ui/modal-service'
import type { editorAction } from './editor/editor-action'
import { type FilepickerOptions, presets as firstPresets } from './filepicker-options'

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
  const presets = { ...firstPresets }
  let isOpen = false

  return {
    /** Only this one is listened to, and told who the user is. */
    origin: new URL(page).origin,

    buildSrc: (options: FilepickerOptions) =>
      page + fields.map((name) => `&${name}=${options[name] ?? ''}`).join(''),

    /** Changes a preset for every later opening, and gives it; false for a name that is none. */
    setOptions: (name: string, changes: FilepickerOptions) =>
      Object.hasOwn(presets, name) && (presets[name] = { ...presets[name], ...changes }),

    editorAction: async (...action: Parameters<typeof editorAction>): Promise<boolean | void> =>
      (await import('./editor/editor-action')).editorAction(...action),

    /** Gives what the user has chosen: nothing while it is open already. */
    open(choice: string | FilepickerOptions = {}): Promise<FilepickerFile[]> | undefined {
      if (isOpen) return
      isOpen = true
      const chosen = typeof choice === 'string' ? presets[choice.toUpperCase()] : choice
      const options = { ...presets.DEFAULT, ...chosen }
      // A page can write the options: it chooses no more than these.
      const { appendClassName, closeByDocument, closeByEscape, size } = options.modalOptions ?? {}
      return ModalService()
        .open<FilepickerFile[]>({
          view: () => import('./filepicker.modal.mobile.vue'),
          data: options,
          appendClassName,
          closeByDocument,
          closeByEscape,
          size,
        })
        .then((files) => files ?? [])
        .finally(() => (isOpen = false))
    },
  }
})
