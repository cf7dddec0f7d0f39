import { ENVIRONMENT } from '@/_core/config/environment'
import { service } from '@/_core/kernel/service'
import { ModalService } from '@/_core/ui/modal-service'
import type { editorAction } from './editor/editor-action'
import { type FilepickerOptions, presets as initialPresets } from './filepicker-options'

/** A file that the user has chosen. */
export interface FilepickerFile {
  id: number
  name: string
  url: string
  /** The type of the file, such as "IMAGE". */
  type: string
  extension: string
  /** The site of a linked file, such as "vimeo". Undefined for a file that is stored on the platform. */
  provider?: string
}

const { api, filepicker } = ENVIRONMENT
const page = `${api.components}/filepicker/?key=${filepicker.key}`
/** The options that are sent to the picker's page as query parameters. */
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

/** Opens a dialog with the platform's web page for choosing and uploading files. */
export const Filepicker = service('Filepicker', () => {
  const presets = { ...initialPresets }
  let isOpen = false

  return {
    /**
     * The origin of the picker's web page. Only its messages are accepted, and only it gets the session's
     * token.
     */
    origin: new URL(page).origin,

    buildSrc: (options: FilepickerOptions) =>
      page + fields.map((name) => `&${name}=${options[name] ?? ''}`).join(''),

    /** Changes a preset for later calls of `open`. Returns the preset, or false if the name is unknown. */
    setOptions: (name: string, changes: FilepickerOptions) =>
      Object.hasOwn(presets, name) && (presets[name] = { ...presets[name], ...changes }),

    editorAction: async (...action: Parameters<typeof editorAction>): Promise<boolean | void> =>
      (await import('./editor/editor-action')).editorAction(...action),

    /**
     * Opens the file picker. Returns the chosen files, an empty list if the user cancels, or undefined if the
     * picker is already open.
     */
    open(choice: string | FilepickerOptions = {}): Promise<FilepickerFile[]> | undefined {
      if (isOpen) return
      isOpen = true
      const chosen = typeof choice === 'string' ? presets[choice.toUpperCase()] : choice
      const options = { ...presets.DEFAULT, ...chosen }
      // Pass on only these four settings of the dialog: the options can come from a page of the hub, which
      // may not change any others.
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
