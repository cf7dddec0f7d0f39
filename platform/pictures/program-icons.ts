/*
 * Builds SVG markup for six icons once, when the module loads, and maps picture ids to it. Each
 * symbol is a string of shapes on a grid of 100 by 100 units, placed on a coloured square. The
 * results have no svg element of their own, so whoever shows them must supply one. Later shapes
 * cover earlier ones, so their order matters.
 */
import { pictures } from '../records/pictures.ts'
import { colors } from './colors.ts'

const { blue, brick, coral, cream, lilac, mist, moss, night, peach, plum, sage, sun, white } =
  colors

/**
 * Draws the icon of a care programme. Lists crop it to a square, and the feed to a circle, so the symbol in
 * its middle keeps clear of the edges.
 */
const tile = (background: string, sign: string) => `
  <rect width="100" height="100" fill="${background}"/>
  <g stroke-linecap="round" stroke-linejoin="round">${sign}</g>`

const stones = `
  <circle cx="70" cy="30" r="10" fill="${sun}"/>
  <ellipse cx="50" cy="70" rx="26" ry="10" fill="${night}"/>
  <ellipse cx="48" cy="53" rx="19" ry="8" fill="${moss}"/>
  <ellipse cx="50" cy="39" rx="12" ry="6.5" fill="${cream}"/>`

const heartbeat = `
  <path d="M50 80C28 66 19 54 19 41c0-19 24-23 31-7 7-16 31-12 31 7 0 13-9 25-31 39z" fill="${brick}"/>
  <path d="M27 52h12l5-11 9 21 6-10h14" fill="none" stroke="${white}" stroke-width="4"/>`

const spine = `
  <path d="M52 20c-12 22 10 36-4 60" fill="none" stroke="${blue}" stroke-width="4"/>
  <path d="M42 25h16M39 37h18M40 49h20M42 61h22M39 74h24" stroke="${blue}" stroke-width="8"/>`

/**
 * Draws around the point 0 0, because SVG applies the rightmost transform first: `translate(37 58)
 * rotate(-10)` tilts the print on the spot, then moves it to 37 58.
 */
const footprint = (place: string, color: string) => `
  <g transform="${place}" fill="${color}">
    <path d="M-9 4c-4-30 22-30 18 0z"/><path d="M-8 9H8c1 16-17 16-16 0z"/>
  </g>`

const footprints =
  footprint('translate(37 58) rotate(-10)', plum) + footprint('translate(63 41) rotate(10)', white)

const lens = `
  <path d="m62 62 14 14" stroke="${coral}" stroke-width="9"/>
  <circle cx="46" cy="46" r="22" fill="${night}" stroke="${cream}" stroke-width="5"/>
  <path d="M48 34a12 12 0 1 0 10 16 10 10 0 0 1-10-16z" fill="${sun}"/>`

/**
 * The lower circle comes first, so that the bell hides its top: it spans 65 to 79, and the bell
 * ends at 69.
 */
const bell = `
  <circle cx="50" cy="72" r="7" fill="${brick}"/>
  <path d="M25 69c7-7 7-13 7-23 0-28 36-28 36 0 0 10 0 16 7 23z" fill="${blue}"/>
  <circle cx="67" cy="31" r="8" fill="${brick}" stroke="${sun}" stroke-width="3"/>`

export const programIcons: Record<number, string> = {
  [pictures.balance]: tile(sage, stones),
  [pictures.ready]: tile(peach, heartbeat),
  [pictures.back]: tile(mist, spine),
  [pictures.walking]: tile(lilac, footprints),
  [pictures.research]: tile(blue, lens),
  [pictures.reminders]: tile(sun, bell),
}
