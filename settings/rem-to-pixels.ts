import type { Plugin } from 'postcss'

/**
 * The CSS properties whose `rem` is not converted to pixels: those of the text itself, and those that decide
 * when it wraps.
 */
const textProperties = /^(font|line-height|flex|grid-template-columns)/

/**
 * Converts `rem` to pixels, except for text. On an iPhone, a large text size makes the `rem` larger. Margins
 * and pictures would then grow too, and leave little room for the text. Android enlarges only the text by
 * itself. Use `em` for lengths that must grow with their text.
 */
export const remToPixels: Plugin = {
  postcssPlugin: 'rem-to-pixels',
  Declaration(style) {
    if (textProperties.test(style.prop)) return
    style.value = style.value.replace(/([\d.]+)rem\b/g, (_, rems: string) => `${+rems * 16}px`)
  },
}
