import type FullscreenToggle from 'video.js/dist/types/control-bar/fullscreen-toggle'
import { AppPlatform } from '@/_core/device/app-platform'
import type { PlayerHandle } from './player'

/**
 * The priority with which full screen handles the back button. It is the highest one, so that the button
 * first ends full screen.
 */
const priority = 1000

/**
 * Replaces the browser's full screen mode on Android: the video fills the page instead. The Android shell
 * would close an element as soon as it is in full screen mode. The back button ends this view.
 */
export function fillPage(player: PlayerHandle) {
  const element = player.el() as HTMLElement
  const button = player.getChild('ControlBar')!.getChild('FullscreenToggle') as FullscreenToggle
  let releaseBackButton: (() => void) | undefined

  player.requestFullscreen = async () => player.enterFullWindow()
  player.exitFullscreen = async () => player.exitFullWindow()

  player.on('enterFullWindow', () => {
    // As a popover, the video is in the top layer, where no parent element can clip it.
    element.popover = 'manual'
    element.showPopover()
    const leave = () => player.exitFullWindow()
    releaseBackButton = AppPlatform().registerBackButtonAction(leave, priority)
    button.handleFullscreenChange()
  })
  player.on('exitFullWindow', () => {
    element.popover = null
    releaseBackButton?.()
    button.handleFullscreenChange()
  })
  player.on('dispose', () => player.isFullscreen() && player.exitFullWindow())
}
