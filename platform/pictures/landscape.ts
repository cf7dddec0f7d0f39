import { colors } from './colors.ts'
import { backdrop, glow, hills, tree } from './shapes.ts'

/**
 * The colours of a landscape at different times of day: the sky from top to horizon, the sun or moon, and the
 * hills from far to near.
 */
const times = [
  {
    sky: [colors.blue, '#8FBBD0', colors.cream],
    light: colors.sun,
    land: ['#A9C4D2', '#7BA3BA', '#4B7F9F', colors.blue],
  },
  {
    sky: ['#4F8C8A', '#BFDCD0', '#FDF3DC'],
    light: colors.white,
    land: ['#B5D0C0', '#86AE9B', colors.moss, '#2F5A50'],
  },
  {
    sky: [colors.plum, '#B98DA6', colors.peach],
    light: colors.cream,
    land: ['#A68BB4', '#7F6698', '#58457A', '#2E2749'],
  },
  {
    sky: ['#B9563A', '#F0B08A', '#FBE3C6'],
    light: colors.sun,
    land: ['#E0A283', '#C9704E', '#963F28', '#5B2A22'],
  },
] as const

/** Draws a landscape for each file id that has no picture of its own. The id decides what it looks like. */
export function landscape(id: number) {
  const { sky, light, land } = times[id % times.length]!
  const vary = (step: number, range: number) =>
    Math.abs(Math.sin(id * 12.9898 + step * 78.233)) * range
  const [far, middle, near, front] = land
  return `
    ${backdrop([-400, sky[0]], [650, sky[1]], [1100, sky[2]])}
    ${glow(500 + vary(1, 600), 930 + vary(2, 120), 60 + vary(3, 50), light)}
    ${hills(1130, 70, vary(4, 6), far)}
    ${hills(1220, 60, vary(5, 6), middle)}
    ${tree(420 + vary(6, 180), 1330, 130, near, middle)}
    ${hills(1320, 46, vary(7, 6), near)}
    ${tree(820 + vary(8, 330), 1450, 230 + vary(9, 90), front, middle)}
    ${hills(1440, 30, vary(10, 6), front)}`
}
