/*
 * Builds the living room as one string of SVG elements, for `frame` to crop. Later elements cover
 * earlier ones, so the order matters: wall and floor, the window with its view and curtains,
 * photos and lamp, then rug, chair, side table and cup, and the cat last. The chair is layered in
 * the same way, with its legs first and the armrests after back and seat, so that they overlap
 * both. At a ratio of 9 to 19 only x 350 to 1250 is visible, which leaves out the lamp at 160, so
 * nothing essential should stand near the sides.
 */
import { colors } from './colors.ts'
import { backdrop } from './shapes.ts'

/**
 * Draws a framed picture as three nested rectangles, from the frame inwards: the mount is inset by
 * 9 on every side and the coloured area by 22. A size of 130 by 160 thus leaves 86 by 116 for the
 * coloured area. Width and height must exceed 44, or that area would collapse or flip. The last
 * horizontal step, such as `44 - width`, is the negative of the first one and leads back to the
 * left edge.
 */
const photo = (x: number, y: number, width: number, height: number, fill: string) => `
  <path d="M${x} ${y}h${width}v${height}h${-width}z" fill="#8A5A44"/>
  <path d="M${x + 9} ${y + 9}h${width - 18}v${height - 18}h${18 - width}z" fill="${colors.cream}"/>
  <path d="M${x + 22} ${y + 22}h${width - 44}v${height - 44}h${44 - width}z" fill="${fill}"/>`

/** A drawing on the subject of dementia: a living room in the evening, with a chair, a lamp and a cat. */
export const dementia = `
  ${backdrop([-400, '#3F6E62'], [700, '#6F9C8D'], [1400, '#A7C6B8'])}
  <path d="M0 1430h1600V2400H0z" fill="#C98F6C"/>
  <path d="M0 1412h1600v22H0z" fill="${colors.cream}"/>
  <path d="M560 760h380v480H560z" fill="${colors.cream}"/>
  <path d="M580 780h340v440H580z" fill="${colors.peach}"/>
  <circle cx="810" cy="985" r="52" fill="${colors.sun}"/>
  <path d="M580 1060c90-50 190 30 340-30v190H580z" fill="#C98BA0"/>
  <path d="M580 1130c120-50 210 30 340-20v110H580z" fill="${colors.plum}"/>
  <path d="M744 780h12v440h-12zM580 960h340v10H580z" fill="${colors.cream}"/>
  <path d="M536 744h428v24H536z" fill="#8A5A44"/>
  <path d="M548 768h64c6 170-6 330-44 500h-40c22-170 26-330 20-500zM952 768h-64c-6 170 6 330 44 500h40c-22-170-26-330-20-500z" fill="${colors.white}" opacity=".8"/>
  ${photo(1130, 830, 130, 160, colors.coral)}${photo(1284, 870, 150, 116, colors.blue)}${photo(1160, 1014, 110, 110, colors.sage)}
  <path d="M150 960h20v460h-20z" fill="${colors.night}"/><ellipse cx="160" cy="1424" rx="70" ry="13" fill="${colors.night}"/>
  <path d="M92 830h136l44 150H48z" fill="${colors.sun}"/>
  <path d="M48 980h224l150 450H-102z" fill="${colors.sun}" opacity=".16"/>
  <ellipse cx="800" cy="1520" rx="520" ry="62" fill="${colors.brick}"/>
  <ellipse cx="800" cy="1520" rx="452" ry="48" fill="none" stroke="${colors.peach}" stroke-width="8"/>
  <path d="M690 1470v56M1010 1470v56" stroke="#5B3A2C" stroke-width="20" stroke-linecap="round"/>
  <path d="M668 1330c-10-190 40-250 182-250s192 60 182 250z" fill="${colors.moss}"/>
  <path d="M720 1330c-4-150 30-206 130-206s134 56 130 206z" fill="#5F9385"/>
  <rect x="700" y="1320" width="300" height="90" rx="34" fill="#76A898"/>
  <path d="M640 1300a44 44 0 0 1 88 0v110h244v-110a44 44 0 0 1 88 0v150a34 34 0 0 1-34 34H674a34 34 0 0 1-34-34z" fill="#3E6B5F"/>
  <path d="M884 1210l104 20-18 106-106-18z" fill="${colors.peach}"/><path d="M884 1210l104 20-3 18-104-20z" fill="${colors.coral}"/>
  <path d="M480 1530v-130" stroke="#5B3A2C" stroke-width="16"/><ellipse cx="480" cy="1530" rx="48" ry="9" fill="#5B3A2C"/>
  <ellipse cx="480" cy="1394" rx="96" ry="20" fill="#8A5A44"/><ellipse cx="480" cy="1387" rx="96" ry="20" fill="#A8745A"/>
  <path d="M446 1336h64v26a24 24 0 0 1-24 24h-16a24 24 0 0 1-24-24z" fill="${colors.white}"/>
  <path d="M510 1344c22-4 22 26-4 26" fill="none" stroke="${colors.white}" stroke-width="7"/>
  <path d="M466 1320c-10-16 10-22 0-40M490 1322c-10-16 10-22 0-40" fill="none" stroke="${colors.white}" stroke-width="5" stroke-linecap="round" opacity=".7"/>
  <path d="M1128 1532c-12-70 26-98 64-98s66 34 58 98z" fill="${colors.night}"/>
  <path d="M1120 1404l4-46 24 18h28l24-18 4 46c0 26-18 42-42 42s-42-16-42-42z" fill="${colors.night}"/>
  <path d="M1246 1526c60 6 74-34 56-64" fill="none" stroke="${colors.night}" stroke-width="16" stroke-linecap="round"/>
  <path d="M1146 1402q8 8 16 0M1172 1402q8 8 16 0" fill="none" stroke="${colors.sun}" stroke-width="4" stroke-linecap="round"/>`
