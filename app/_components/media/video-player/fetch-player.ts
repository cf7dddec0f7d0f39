import { Files } from '@/_core/files/files'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import type { PlayerOptions } from './player'

/** In milliseconds, until what is missing is asked for again. */
const betweenTries = 10_000

/**
 * Settles once there is something to play, and what plays it: a video that was stored just now is
 * still encoded, and off line nothing comes.
 */
export async function fetchPlayer(life: Lifetime, options: PlayerOptions, videoId?: number) {
  for (let isFresh = false; !life.isOver; isFresh = true) {
    const player = await tryOnce(options, videoId, isFresh).catch(() => undefined)
    if (player) return player
    await pause(betweenTries)
  }
}

async function tryOnce(options: PlayerOptions, videoId: number | undefined, isFresh: boolean) {
  const file = videoId ? await Files().get(videoId, { isFresh }) : undefined
  if (file?.status === 'ENCODING') return
  const player = await import('./player')
  await player.prepare(options)
  return player
}
