import { ENVIRONMENT } from '@/_core/config/environment'
import { locale } from '@/_core/i18n/dates'
import { playerAddress } from '@/_core/markup/youtube-page'

/** Builds the URLs of the embedded players of external video sites. */
export const embeddedPlayerUrl = {
  youtube: (id: string, isPlaying: boolean) =>
    playerAddress(
      address(ENVIRONMENT.url.youtube, id, isPlaying, {
        disablekb: '1',
        hl: locale.value,
        modestbranding: '1',
        playsinline: '1',
        color: 'white',
      }),
    ),
  vimeo: (id: string, isPlaying: boolean) =>
    address(ENVIRONMENT.url.vimeo, id, isPlaying, {
      color: 'c9ff23',
      title: '0',
      byline: '0',
      portrait: '0',
      playsinline: '1',
    }),
}

export const isEmbeddedPlayer = (name = ''): name is keyof typeof embeddedPlayerUrl =>
  Object.hasOwn(embeddedPlayerUrl, name)

const address = (base: string, id: string, isPlaying: boolean, options: Record<string, string>) =>
  `${base}${encodeURIComponent(id)}?${new URLSearchParams({ ...options, ...(isPlaying && { autoplay: '1' }) })}`
