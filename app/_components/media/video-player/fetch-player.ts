import { Files } from '@/_core/files/files'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import type { PlayerOptions } from './player'

/** The pause between two attempts to load the video player, in milliseconds. */
const retryInterval = 10_000

/**
 * Loads the code of the player, and waits until the video can be played: a new video is still being
 * encoded, and nothing loads while offline. Returns undefined if `life` ends before that.
 */
export async function fetchPlayer(life: Lifetime, options: PlayerOptions, videoId?: number) {
  for (let isFresh = false; !life.isOver; isFresh = true) {
    const player = await tryOnce(options, videoId, isFresh).catch(reportUnexpected)
    if (player) return player
    await pause(retryInterval)
  }
}

async function tryOnce(options: PlayerOptions, videoId: number | undefined, isFresh: boolean) {
  const file = videoId ? await Files().get(videoId, { isFresh }) : undefined
  if (file?.status === 'ENCODING') return
  const player = await import('./player')
  await player.prepare(options)
  return player
}
