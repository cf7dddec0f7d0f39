import { ENVIRONMENT } from '@/_core/config/environment'
import type { DialogOptions } from '@/_core/ui/modal-service'

/**
 * The options of the file picker. Those from `types` to `language` are sent to the picker's web page, so
 * their values have the syntax that this page expects.
 */
export interface FilepickerOptions {
  types?: string
  /** The sources that the picker offers: "files", "upload" and "url", separated by spaces. */
  modules?: string
  /** The rules for uploads, such as "multiple:1,types:jpg png,sizeLimit:25,path:Webinar/". */
  upload?: string
  url?: string
  files?: string
  client_id?: string
  access_token?: string
  language?: string
  /** The translation key of the dialog's title. */
  title?: string
  /** The CSS classes of the button that opens the picker. */
  classnames?: string
  /** Settings that override the default behaviour and size of the dialog. */
  modalOptions?: Pick<
    DialogOptions,
    'appendClassName' | 'closeByDocument' | 'closeByEscape' | 'size'
  >
}

const pictures = 'gif jpg jpeg png'
const videos = 'mp4 avi mov m1v flv m4v mkv qt m4p mpeg mpg mpv nsv rm rmvb svi vob webm wmv yuv'

/** Named sets of options. `DEFAULT` supplies the options that a preset leaves out. */
export const presets: Record<string, FilepickerOptions> = {
  DEFAULT: {
    types: 'all',
    modules: 'files upload',
    upload: 'multiple:1,sizeLimit:16,path:Uploads/',
    files: 'multiple:1',
    client_id: ENVIRONMENT.authentication.clientId,
    access_token: '',
    language: 'en',
  },
  IMAGE: {
    modules: 'files upload url',
    upload: `multiple:1,types:${pictures},sizeLimit:16,path:Images/`,
    files: `multiple:1,types:${pictures}`,
    url: 'providers:image',
  },
  VIDEO: {
    modules: 'files upload',
    upload: `multiple:1,types:${videos},sizeLimit:1024,path:Videos/`,
    files: `multiple:1,types:${videos}`,
  },
  VIDEO_THUMBNAIL: {
    modules: 'files upload',
    upload: `multiple:1,types:${pictures},sizeLimit:8,path:Images/,outputSize:800 600,aspectratio:4/3`,
    files: `multiple:1,types:${pictures}`,
    url: 'providers:image',
  },
}
