import type { Plugin } from 'postcss'

/** The letters themselves, and the room that a text asks for before it takes a line of its own. */
const ofLetters = /^(font|line-height|flex|grid-template-columns)/

/**
 * Who chooses large letters on an iPhone gets a larger rem. Margins and pictures would grow with it,
 * and leave the words no room: so these lengths are built as pixels. Android enlarges only the letters
 * by itself. What has to grow with its text is measured in em.
 */
export const onlyLettersGrow: Plugin = {
  postcssPlugin: 'only-letters-grow',
  Declaration(style) {
    if (ofLetters.test(style.prop)) return
    style.value = style.value.replace(/([\d.]+)rem\b/g, (_, rems: string) => `${+rems * 16}px`)
  },
}
