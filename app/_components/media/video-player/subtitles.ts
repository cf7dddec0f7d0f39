import { ENVIRONMENT } from '@/_core/config/environment'
import type { VideoSubtitle } from '@/_core/data/records/video-subtitle'
import { http } from '@/_core/http/client'
import { aList } from '@/_core/http/expectations'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { locale } from '@/_core/i18n/dates'
import { translate } from '@/_core/i18n/translate'
import type { PlayerHandle } from './player'

/** Adds the subtitles of a stored video, and shows those in the user's language. Ignores a failed request. */
export async function addSubtitles(player: PlayerHandle, videoId: number) {
  const address = `${ENVIRONMENT.api.filesV2}/files/${videoId}/subtitles`
  const answer = await http
    .get(address, { hasAuthentication: false, expects: aList<VideoSubtitle>('url') })
    .catch(reportUnexpected)
  if (player.isDisposed() || !answer) return
  for (const { language, description, url } of answer.data) {
    const label = description || language || translate('SUBTITLES')
    const track = { kind: 'subtitles', srclang: language ?? '', label, src: url }
    // The argument `true` makes the player keep the subtitles when the video is reloaded.
    player.addRemoteTextTrack({ ...track, default: language === locale.value }, true)
  }
}
