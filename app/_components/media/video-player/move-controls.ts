import { plainSelector } from '@/_core/markup/element-name'
import type { PlayerHandle } from './player'

/** Puts the controls of a player into the element that a page names, for as long as it lives. */
export function moveControls(player: PlayerHandle, name?: string) {
  const selector = plainSelector(name)
  const holder = selector && document.querySelector(selector)
  if (!holder) return
  // They have their looks only within what passes for a player at work.
  const shelf = document.createElement('div')
  shelf.className = 'video-js vjs-has-started moved-controls'
  shelf.append(player.getChild('ControlBar')!.el())
  holder.append(shelf)
  player.on('dispose', () => shelf.remove())
}
