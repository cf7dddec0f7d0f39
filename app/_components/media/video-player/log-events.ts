import type { PlayerHandle } from './player'

const events = [
  ...['abort', 'canplay', 'canplaythrough', 'durationchange', 'emptied', 'ended', 'error'],
  ...['enterpictureinpicture', 'firstplay', 'fullscreenchange', 'leavepictureinpicture'],
  ...['loadeddata', 'loadedmetadata', 'loadstart', 'pause', 'play', 'playing', 'posterchange'],
  ...['progress', 'ratechange', 'resize', 'seeked', 'seeking', 'sourceset', 'stalled', 'suspend'],
  ...['addtrack', 'change', 'cuechange', 'enter', 'exit', 'fullscreenerror', 'load'],
  ...['removetrack', 'textdata', 'timeupdate', 'useractive', 'userinactive', 'volumechange'],
]

/** Logs the events of a player to the console, for debugging. */
export const logEvents = (player: PlayerHandle) =>
  player.on(events, ({ type }: Event) => console.debug(player.id(), type))
