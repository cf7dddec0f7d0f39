import { ENVIRONMENT } from '@/_core/config/environment'
import { locale } from '@/_core/i18n/dates'

const { youtube, vimeo } = ENVIRONMENT.url

/** The pages with which others let their videos be shown. */
export const outsidePlayers = {
  youtube: (id: string, isPlaying: boolean) =>
    `${youtube}${encodeURIComponent(id)}?disablekb=1&hl=${locale.value}` +
    `&modestbranding=1&playsinline=1&color=white${isPlaying ? '&autoplay=1' : ''}`,
  vimeo: (id: string, isPlaying: boolean) =>
    `${vimeo}${encodeURIComponent(id)}?color=c9ff23&title=0&byline=0&portrait=0` +
    `&playsinline=1${isPlaying ? '&autoplay=1' : ''}`,
}
