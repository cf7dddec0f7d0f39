/*
 * Builds the scene as SVG elements, with two helpers that `map` calls for the repeated parts:
 * `tick` for the rows on the card and `day` for the pill boxes. The jar and the glass end at y
 * 1330 and are drawn before the organiser, whose case starts at 1318 and so covers their lower
 * edges.
 */
import { colors } from './colors.ts'
import { backdrop } from './shapes.ts'

/** Draws one of the seven boxes in a weekly pill organiser. The box for today is open. */
const day = (index: number) => {
  // Boxes are 84 wide in steps of 92, which leaves gaps of 8. The first starts at 478 and the last
  // ends at 1030 + 84 = 1114, so the seven sit in the case, from 466 to 1126, with 12 to spare on
  // either side.
  const x = 478 + index * 92
  // Today is a fixed position, the fourth box, and does not follow the clock, so the drawing stays
  // the same.
  const isToday = index === 3
  // The open lid rises 62 above the box, to y 1268, and so beyond the case. The boxes must
  // therefore be drawn after it.
  return `
    <rect x="${x}" y="1330" width="84" height="104" rx="12" fill="${isToday ? colors.white : colors.sky}"/>
    ${isToday ? `<path d="M${x + 4} 1330l10-62h56l10 62z" fill="${colors.coral}"/><circle cx="${x + 30}" cy="1392" r="15" fill="${colors.brick}"/><circle cx="${x + 56}" cy="1400" r="12" fill="${colors.sun}"/>` : `<rect x="${x}" y="1330" width="84" height="34" rx="12" fill="${colors.white}" opacity=".55"/>`}`
}

/**
 * `y` is the top of the checkbox, and the tick and the line are placed from its middle, 17 lower.
 * The remainder varies the length of the line, so that the rows look like different words: 1090
 * gives 110 - 10 = 100, and 1270 gives 110 - 30 = 80. No line is longer than 110, which keeps it
 * on the card.
 */
const tick = (y: number) => `
  <rect x="1106" y="${y}" width="34" height="34" rx="8" fill="${colors.moss}"/>
  <path d="M1113 ${y + 17}l8 9 13-18" fill="none" stroke="${colors.white}" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>
  <path d="M1158 ${y + 17}h${110 - (y % 40)}" stroke="#B9C8D3" stroke-width="11" stroke-linecap="round"/>`

/** A drawing on the subject of medication: a pill organiser, a glass of water and a card with five checks. */
export const medication = `
  ${backdrop([-400, colors.night], [700, colors.blue], [1430, '#4E86A8'])}
  <circle cx="800" cy="1130" r="390" fill="${colors.sky}" opacity=".16"/>
  <circle cx="800" cy="1130" r="290" fill="${colors.sky}" opacity=".2"/>
  <path d="M0 1440h1600V2400H0z" fill="${colors.cream}"/><path d="M0 1440h1600v16H0z" fill="${colors.peach}"/>
  <path d="M1070 1010h250v430h-250z" fill="${colors.white}"/><path d="M1070 1010h250v62h-250z" fill="${colors.brick}"/>
  <path d="M1150 990h90v40h-90z" fill="${colors.night}"/>
  ${[1090, 1135, 1180, 1225, 1270].map(tick).join('')}
  <path d="M590 1090h170v240H590z" fill="${colors.coral}"/><path d="M590 1150h170v110H590z" fill="${colors.white}"/>
  <path d="M612 1178h90M612 1204h124M612 1230h64" stroke="${colors.peach}" stroke-width="10" stroke-linecap="round"/>
  <rect x="576" y="1030" width="198" height="66" rx="12" fill="${colors.white}"/>
  <path d="M604 1030v66M632 1030v66M660 1030v66M688 1030v66M716 1030v66M744 1030v66" stroke="${colors.mist}" stroke-width="6"/>
  <path d="M820 1140h124l-14 190h-96z" fill="${colors.white}" opacity=".35"/><path d="M825 1206h114l-9 124h-96z" fill="${colors.sky}"/>
  <path d="M825 1206h114" stroke="${colors.white}" stroke-width="7"/>
  <rect x="466" y="1318" width="660" height="128" rx="22" fill="${colors.blue}"/>
  ${[0, 1, 2, 3, 4, 5, 6].map(day).join('')}
  <g transform="translate(300 1452) rotate(-8)">
    <rect x="-120" y="-54" width="240" height="108" rx="14" fill="#D5DEE6"/>
    ${[-80, -27, 27, 80].map((x) => `<circle cx="${x}" cy="-22" r="17" fill="${colors.white}"/><circle cx="${x}" cy="24" r="17" fill="${x > 0 ? '#B8C6D2' : colors.white}"/>`).join('')}
  </g>`
