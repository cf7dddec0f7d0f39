/**
 * The playback position and the duration of an audio player, in seconds. Seeking needs only these properties.
 */
export interface Player {
  currentTime: number
  readonly duration: number
}

type Touch = Pick<PointerEvent, 'target' | 'clientX'>

/** How long a drag on the seek bar must pause before the player seeks, in milliseconds. */
const dragDelay = 500

const drags = new WeakMap<Player, { count: number; timer?: ReturnType<typeof setTimeout> }>()

function fractionAt({ target, clientX }: Touch) {
  const bar = (target as Element).closest('[data-seek-bar]')!
  const { left, width } = bar.getBoundingClientRect()
  return Math.min(Math.max((clientX - left) / width, 0), 1)
}

/** Returns how much of the audio has been played, as a percentage such as "25%". */
export const getAudioTimecode = ({ currentTime, duration }: Player) =>
  `${duration ? Math.min(currentTime / duration, 1) * 100 : 0}%`

export function seekPercentage(touch: Touch, player: Player) {
  clearTimeout(drags.get(player)?.timer)
  player.currentTime = player.duration * fractionAt(touch)
}

/** Moves the playback to the dragged position once the finger rests. Handles only every second move event. */
export function dragSeekPercentage(move: Touch, player: Player) {
  const drag = drags.get(player) ?? { count: 0 }
  drags.set(player, drag)
  if (++drag.count % 2 === 0) return
  const fraction = fractionAt(move)
  clearTimeout(drag.timer)
  drag.timer = setTimeout(() => (player.currentTime = player.duration * fraction), dragDelay)
}
