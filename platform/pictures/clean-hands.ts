/*
 * Builds the scene as SVG elements in painting order: wall, counter, basin, tap, drops, soap and
 * towel, with the bubbles last so that they lie over the rest. The counter runs down to 2400, the
 * lowest edge that `frame` asks a drawing to fill.
 */
import { colors } from './colors.ts'
import { backdrop } from './shapes.ts'

/**
 * Takes one array so that `map` can pass the triples straight in. The type `number[]` does not fix
 * the length, hence the `!` in the arithmetic. The highlight scales with the radius: for 930,
 * 1220, 44 it starts at about 905.8, 1215.6, at the upper left.
 */
const bubble = ([x, y, radius]: number[]) => `
  <circle cx="${x}" cy="${y}" r="${radius}" fill="${colors.white}" opacity=".3"/>
  <path d="M${x! - radius! * 0.55} ${y! - radius! * 0.1}a${radius! * 0.6} ${radius! * 0.6} 0 0 1 ${radius! * 0.5}-${radius! * 0.45}" fill="none" stroke="${colors.white}" stroke-width="6" stroke-linecap="round"/>`

/**
 * `x` and `y` mark the tip. The drop is 52 wide and ends 80 lower, so drop(831, 1050) reaches 1130
 * and stays clear of the next one at 1160.
 */
const drop = (x: number, y: number) =>
  `<path d="M${x} ${y}c18 28 26 40 26 54a26 26 0 0 1-52 0c0-14 8-26 26-54z" fill="${colors.sky}"/>`

/** A drawing on the subject of clean hands: a washbasin with a dripping tap, soap and a clean towel. */
export const cleanHands = `
  ${backdrop([-400, '#1F4F52'], [800, colors.moss], [1430, colors.sage])}
  <circle cx="760" cy="1040" r="380" fill="${colors.white}" opacity=".1"/>
  <circle cx="760" cy="1040" r="270" fill="${colors.white}" opacity=".12"/>
  <path d="M0 1440h1600V2400H0z" fill="${colors.cream}"/><path d="M0 1440h1600v16H0z" fill="${colors.peach}"/>
  <path d="M520 1320h500c0 90-50 150-130 150H650c-80 0-130-60-130-150z" fill="${colors.white}"/>
  <rect x="490" y="1290" width="560" height="40" rx="20" fill="${colors.mist}"/>
  <path d="M640 1292V980c0-70 50-110 110-110s108 40 108 108v30h-54v-26c0-36-20-56-54-56s-56 20-56 58v308z" fill="#D5DEE6"/>
  <rect x="792" y="1000" width="78" height="28" rx="10" fill="#B8C6D2"/>
  <rect x="596" y="1080" width="80" height="26" rx="13" fill="${colors.brick}"/>
  ${drop(831, 1050)}${drop(831, 1160)}
  <rect x="1110" y="1150" width="170" height="292" rx="28" fill="${colors.coral}"/>
  <rect x="1130" y="1230" width="130" height="120" rx="12" fill="${colors.white}"/>
  <path d="M1180 1150v-70h-60v-30h110v100z" fill="${colors.white}"/>
  <path d="M290 1180h150v262H290z" fill="${colors.sun}"/><path d="M290 1230h150M290 1256h150" stroke="${colors.coral}" stroke-width="10"/>
  ${[
    [930, 1220, 44],
    [1010, 1130, 30],
    [980, 1010, 20],
    [560, 1230, 34],
    [510, 1130, 22],
  ]
    .map(bubble)
    .join('')}`
