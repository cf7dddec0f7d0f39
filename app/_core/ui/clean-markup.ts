import createPurifier from 'dompurify'

const isIcon = (name: string) => /^(fa|popup-icon)(-|$)/.test(name)

/** An instance of its own: what is allowed here must not change what others allow. */
const purifier = createPurifier(window)
purifier.addHook('uponSanitizeAttribute', (_element, attribute) => {
  attribute.attrValue = attribute.attrValue.split(/\s+/).filter(isIcon).join(' ')
})

/** Markup for the short texts of boxes and banners: line breaks, emphasis and icons stay. */
export const cleanMarkup = (text: string) =>
  purifier.sanitize(text, {
    ALLOWED_TAGS: ['br', 'b', 'strong', 'i', 'em', 'u', 'span'],
    ALLOWED_ATTR: ['class'],
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  })
