import type FullscreenToggle from 'video.js/dist/types/control-bar/fullscreen-toggle'
import { AppPlatform } from '@/_core/device/app-platform'
import type { PlayerHandle } from './player'

/** Above all that can stand on a page. */
const priority = 1000

/**
 * The phone shell of Android closes whatever a page shows on the full screen. There a video fills the
 * page in its place, and the back key leads back.
 */
export function fillPage(player: PlayerHandle) {
  const place = player.el() as HTMLElement
  const button = player.getChild('ControlBar')!.getChild('FullscreenToggle') as FullscreenToggle
  let releaseKey: (() => void) | undefined

  player.requestFullscreen = async () => player.enterFullWindow()
  player.exitFullscreen = async () => player.exitFullWindow()

  player.on('enterFullWindow', () => {
    // In the top layer, no element around it can clip it.
    place.popover = 'manual'
    place.showPopover()
    const leave = () => player.exitFullWindow()
    releaseKey = AppPlatform().registerBackButtonAction(leave, priority)
    button.handleFullscreenChange()
  })
  player.on('exitFullWindow', () => {
    place.popover = null
    releaseKey?.()
    button.handleFullscreenChange()
  })
  player.on('dispose', () => player.isFullscreen() && player.exitFullWindow())
}
