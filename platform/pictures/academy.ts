/*
 * Builds the scene as a string of SVG elements without an enclosing `svg` tag, which `frame` adds
 * when it crops the drawing. SVG paints in document order, so the template goes from back to
 * front: sky and far hills, the houses with their windows and door, the nearer tree, the path with
 * the walkers, and last the dark hill in front. The first stop of the backdrop is at -400, the
 * upper edge that `frame` asks a drawing to fill.
 */
import { colors } from './colors.ts'
import { backdrop, glow, hills, tree } from './shapes.ts'

/**
 * Draws a pane 28 wide and 46 high with a bar down its middle. `x` is the centre and `y` the top
 * edge, so window(700, 1215) spans 686 to 714 and 1215 to 1261. That lines it up with the ridge of
 * gable(610, 180, ...), which is at 610 + 90 = 700. Within this module, the name hides the global
 * `window`.
 */
const window = (x: number, y: number) =>
  `<path d="M${x - 14} ${y}h28v46h-28z" fill="${colors.sun}"/><path d="M${x} ${y}v46" stroke="${colors.coral}" stroke-width="3"/>`

/** Draws one of the academy's houses, with its gable to the front. */
const gable = (x: number, width: number, height: number, wall: string, roof: string) => `
  <path d="M${x} 1400v${-height}l${width / 2} ${-width * 0.52} ${width / 2} ${width * 0.52}v${height}z" fill="${wall}"/>
  <path d="M${x - 10} ${1408 - height}l${width / 2 + 10} ${-width * 0.52 - 12} ${width / 2 + 10} ${width * 0.52 + 12}" fill="none" stroke="${roof}" stroke-width="17" stroke-linejoin="round" stroke-linecap="round"/>`

/** Draws a person who walks in the distance, so that one sees mainly the coat. */
const walker = (x: number, coat: string, hair: string, tall: number) => `
  <g transform="translate(${x} 1530) scale(${tall})">
    <path d="M-9-34-12 0M7-34 12 0" stroke="${colors.night}" stroke-width="8" stroke-linecap="round"/>
    <path d="M-18-32c-3-38 2-62 18-62s22 24 19 62c-10 6-26 6-37 0z" fill="${coat}"/>
    <circle cy="-108" r="13" fill="${colors.peach}"/>
    <path d="M-14-106c-4-18 6-24 15-23 10 0 15 8 12 18-6-4-14-6-18-6-2 4-4 8-9 11z" fill="${hair}"/>
  </g>`

/** A drawing of the demo hub's academy: a row of houses under a lime tree, early in the morning. */
export const academy = `
  ${backdrop([-400, colors.night], [0, colors.blue], [500, '#6FA3C0'], [800, '#BFD9E4'], [1000, colors.cream], [1150, colors.peach])}
  ${glow(860, 1010, 92, colors.sun)}
  ${hills(1130, 60, 1.2, '#A9C4D2')}
  ${hills(1210, 52, 3.4, '#7BA3BA')}
  ${tree(250, 1330, 110, '#3B6C8E', '#7BA3BA')}
  ${tree(350, 1340, 150, '#2E6084', '#7BA3BA')}
  ${hills(1300, 40, 5.1, '#4B7F9F')}
  ${tree(1430, 1350, 170, colors.blue, '#7BA3BA')}
  ${gable(470, 150, 110, '#DCE6EC', colors.blue)}
  ${gable(610, 180, 170, colors.white, colors.brick)}
  ${gable(780, 150, 120, colors.cream, colors.night)}
  ${[545, 667, 733, 855].map((x) => window(x, 1320)).join('')}
  ${window(700, 1215)}
  <path d="M682 1400v-62a18 18 0 0 1 36 0v62z" fill="${colors.brick}"/>
  ${tree(1040, 1420, 270, colors.brick, colors.coral)}
  ${hills(1400, 14, 0.4, '#2A5F83')}
  <path d="M682 1392c14 70-130 110-150 240-20 140 60 250 40 370h330c0-160-130-240-110-370 14-90 6-150-74-240z" fill="#E3BFA9"/>
  ${walker(640, colors.brick, '#4A2F2A', 1.25)}
  ${walker(692, colors.white, '#C9CFD6', 1.12)}
  ${hills(1620, 26, 4.2, colors.night)}`
