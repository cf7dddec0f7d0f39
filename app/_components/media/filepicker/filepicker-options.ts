import { ENVIRONMENT } from '@/_core/config/environment'
import type { DialogOptions } from '@/_core/ui/modal-service'

/** What the picker's page is asked for; each is a text in its own language. */
export interface FilepickerOptions {
  types?: string
  /** "files", "upload" and "url": where files may come from. */
  modules?: string
  /** Such as "multiple:1,types:jpg png,sizeLimit:25,path:Webinar/". */
  upload?: string
  url?: string
  files?: string
  client_id?: string
  access_token?: string
  language?: string
  /** Of the dialog: a translation key. */
  title?: string
  /** Of the button that opens it. */
  classnames?: string
  /** In place of the dialog's usual ways. */
  modalOptions?: Pick<
    DialogOptions,
    'appendClassName' | 'closeByDocument' | 'closeByEscape' | 'size'
  >
}

const pictures = 'gif jpg jpeg png'
const videos = 'mp4 avi mov m1v flv m4v mkv qt m4p mpeg mpg mpv nsv rm rmvb svi vob webm wmv yuv'

/** Each is laid over `DEFAULT`. */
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
