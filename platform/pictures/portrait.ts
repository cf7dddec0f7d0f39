/*
 * Composes a face from interchangeable parts: a look holds the colours and a haircut, and
 * `drawPortrait` lays them over a body and head that are the same for everyone. The parts share
 * one box of 200 by 200 with the head around x 100, so a cut, a beard or glasses fit any look
 * without being moved. Nothing is random: the same id and size give the same picture.
 */
import { colors } from './colors.ts'
import { type Size, svg } from './frame.ts'

interface Look {
  skin: string
  hair: string
  /** The shape of the hair, as two SVG paths: one behind the head and one in front of it. */
  cut: [behind: string, front: string]
  coat: string
  background: string
  /**
   * SVG markup that is drawn over the face but under the front hair, such as `glasses` or a
   * `beard`.
   */
  extra?: string
}

/**
 * `satisfies` checks each pair against `cut` but keeps the names, so a misspelt cut in `looks`
 * does not compile. Without it, a pair would be inferred as `string[]`, which `cut` does not
 * accept.
 */
const cuts = {
  bun: [
    'M74 36a26 22 0 1 1 52 0 26 22 0 1 1-52 0zM62 86c-4-40 14-56 38-56s42 16 38 56z',
    'M66 84c-2-30 12-46 34-46s36 16 34 46c-6-16-16-26-30-29-10 12-26 18-38 29z',
  ],
  short: [
    '',
    'M67 88c-10-38 8-58 36-57 26 1 40 22 30 57-3-14-6-22-14-27-16 4-34 2-42-2-6 7-8 15-10 29z',
  ],
  waves: [
    'M56 140c-16-34 2-60 2-78 4-26 22-38 42-38s38 12 42 38c0 18 18 44 2 78-22 12-66 12-88 0z',
    'M66 86c-2-34 14-52 36-52s34 20 32 52c-4-14-12-24-22-30-14 14-30 20-46 30z',
  ],
  bob: [
    'M58 122c-8-56 8-92 42-92s50 36 42 92c-10 6-22 4-26-4H84c-4 8-16 10-26 4z',
    'M66 82c0-28 14-42 34-42s34 14 34 42c-20-2-46-6-54-22-2 10-6 18-14 22z',
  ],
  tousled: [
    '',
    'M68 84c-12-12-8-30 2-36-2-12 14-20 24-14 8-10 26-8 30 2 14 0 18 18 10 28 2 8 0 14-4 20-2-10-6-16-12-20-14 6-30 2-38-4-4 8-8 14-12 24z',
  ],
  cropped: [
    '',
    'M68 80c-4-32 10-46 32-46s36 14 32 46c-4-12-8-18-14-20-12-3-24-3-36 0-6 2-10 8-14 20z',
  ],
} satisfies Record<string, Look['cut']>

/**
 * The colour is a parameter so that the beard can match the hair, as in the first look, where both
 * are #5A3A2E.
 */
const beard = (color: string) =>
  `<path d="M69 92c4 8 8 8 14 6 8-5 26-5 34 0 6 2 10 2 14-6 2 26-12 42-31 42S67 118 69 92z" fill="${color}"/>`
/**
 * The lenses are centred on x 87 and 113, like the eyes in `drawPortrait`. Whoever moves the eyes
 * must move these too.
 */
const glasses = `<g fill="none" stroke="#3A3440" stroke-width="2.6"><circle cx="87" cy="90" r="10"/><circle cx="113" cy="90" r="10"/><path d="M97 89q3-3 6 0"/></g>`

/**
 * The order matters, since an id picks a position: inserting, removing or moving a look changes
 * the faces of existing people.
 */
const looks: Look[] = [
  {
    skin: '#F0C3A0',
    hair: '#5A3A2E',
    cut: cuts.short,
    coat: colors.blue,
    background: colors.sky,
    extra: beard('#5A3A2E'),
  },
  { skin: '#D9A07A', hair: '#2A2026', cut: cuts.waves, coat: colors.brick, background: colors.sun },
  {
    skin: '#F6D3BC',
    hair: '#C9CDD3',
    cut: cuts.bob,
    coat: colors.moss,
    background: colors.lilac,
    extra: glasses,
  },
  {
    skin: '#F3CBAA',
    hair: '#C98A4B',
    cut: cuts.tousled,
    coat: colors.night,
    background: colors.sage,
  },
  {
    skin: '#7A4B35',
    hair: '#1F191C',
    cut: cuts.cropped,
    coat: colors.sun,
    background: colors.coral,
  },
  { skin: '#F2C6A6', hair: '#7A3F2A', cut: cuts.bun, coat: colors.white, background: '#7BA3BA' },
]

/** Draws the portrait of a person in the demo hub. The person's id decides which of the `looks` is used. */
export function drawPortrait(personId: number, { width, height }: Size) {
  // The remainder keeps the index within the six looks: id 8 gives 8 % 6 = 2, the look with
  // glasses, which ids 2 and 14 share. Ids must be whole numbers from 0 up, as others find no look
  // to take apart.
  const { skin, hair, cut, coat, background, extra = '' } = looks[personId % looks.length]!
  const [behind, front] = cut
  // A single given length makes the portrait square. If both are given and differ, the box stays
  // square, and SVG by default centres the drawing in the oblong without stretching it.
  const side = width ?? height ?? 96
  // The painting order creates the depth: back hair, coat, neck with its shadow, ears, head,
  // `extra`, front hair, and then the eyes, brows and mouth. The ears come before the head so that
  // it covers their inner halves.
  return svg(
    side,
    height ?? side,
    [0, 0, 200, 200],
    `
    <path d="M0 0h200v200H0z" fill="${background}"/>
    <circle cx="100" cy="104" r="82" fill="${colors.white}" opacity=".22"/>
    <path d="${behind}" fill="${hair}"/>
    <path d="M24 200c4-40 32-54 76-54s72 14 76 54z" fill="${coat}"/>
    <path d="M84 112h32v34c0 20-32 20-32 0z" fill="${skin}"/>
    <path d="M84 124c8 10 24 10 32 0v10c-8 8-24 8-32 0z" fill="#000" opacity=".12"/>
    <circle cx="67" cy="92" r="8" fill="${skin}"/><circle cx="133" cy="92" r="8" fill="${skin}"/>
    <path d="M68 78c0-24 12-38 32-38s32 14 32 38v16c0 24-14 38-32 38S68 118 68 94z" fill="${skin}"/>
    ${extra}
    <path d="${front}" fill="${hair}"/>
    <circle cx="87" cy="91" r="3.4" fill="#33262A"/><circle cx="113" cy="91" r="3.4" fill="#33262A"/>
    <path d="M80 81q7-4 13 0M107 81q7-4 13 0" fill="none" stroke="${hair}" stroke-width="3" stroke-linecap="round"/>
    <path d="M89 109q11 10 22 0" fill="none" stroke="#A3473B" stroke-width="3.4" stroke-linecap="round"/>`,
  )
}
