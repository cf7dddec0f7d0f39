/** The part of an audio player that seeking uses. Both values are in seconds. */
export interface Player {
  currentTime: number
  readonly duration: number
}

type Touch = Pick<PointerEvent, 'target' | 'clientX'>

/** The time without a move after which a drag seeks, in milliseconds. */
const dragDelay = 500

const drags = new WeakMap<Player, { count: number; timer?: ReturnType<typeof setTimeout> }>()

function shareAt({ target, clientX }: Touch) {
  const bar = (target as Element).closest('[data-seek-bar]')!
  const { left, width } = bar.getBoundingClientRect()
  return Math.min(Math.max((clientX - left) / width, 0), 1)
}

/** Returns the played part as a percentage, such as "25%". */
export const getAudioTimecode = ({ currentTime, duration }: Player) =>
  `${duration ? Math.min(currentTime / duration, 1) * 100 : 0}%`

export function seekPercentage(touch: Touch, player: Player) {
  clearTimeout(drags.get(player)?.timer)
  player.currentTime = player.duration * shareAt(touch)
}

/** Seeks once a drag has come to rest. Ignores every second move. */
export function dragSeekPercentage(move: Touch, player: Player) {
  const drag = drags.get(player) ?? { count: 0 }
  drags.set(player, drag)
  if (++drag.count % 2 === 0) return
  const share = shareAt(move)
  clearTimeout(drag.timer)
  drag.timer = setTimeout(() => (player.currentTime = player.duration * share), dragDelay)
}
