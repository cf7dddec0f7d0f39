import createPurifier from 'dompurify'

const isIcon = (name: string) => /^(fa|popup-icon)(-|$)/.test(name)

/** A separate instance of the sanitiser, because the hook below must not affect its other uses. */
const purifier = createPurifier(window)
purifier.addHook('uponSanitizeAttribute', (_element, attribute) => {
  attribute.attrValue = attribute.attrValue.split(/\s+/).filter(isIcon).join(' ')
})

/** Sanitises HTML for the short texts of boxes and banners. Line breaks, emphasis and icons are kept. */
export const cleanMarkup = (text: string) =>
  purifier.sanitize(text, {
    ALLOWED_TAGS: ['br', 'b', 'strong', 'i', 'em', 'u', 'span'],
    ALLOWED_ATTR: ['class'],
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  })
