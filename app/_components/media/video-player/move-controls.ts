import { plainSelector } from '@/_core/markup/element-name'
import type { PlayerHandle } from './player'

/** Moves the controls of a player into another element of the page, until the player is disposed of. */
export function moveControls(player: PlayerHandle, name?: string) {
  const selector = plainSelector(name)
  const holder = selector && document.querySelector(selector)
  if (!holder) return
  // Wrap the controls in an element with the classes of a player, because their styles apply only inside one.
  const shelf = document.createElement('div')
  shelf.className = 'video-js vjs-has-started moved-controls'
  shelf.append(player.getChild('ControlBar')!.el())
  holder.append(shelf)
  player.on('dispose', () => shelf.remove())
}
