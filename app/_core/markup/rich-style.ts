/**
 * The CSS properties that rich text can use. `position` and others that could put an element over the
 * app are not among them.
 */
const allowedProperties =
  /^(color|background-color|font(-[a-z]+)?|text-(align|decoration|transform)|line-height|vertical-align|list-style-type|float|(max-)?width|height|(border|margin|padding)(-(top|right|bottom|left))?)$/

/**
 * Matches the CSS values that rich text can use: words, numbers and colours. Other functions, such as
 * `url()`, are not allowed, nor are escapes, with which `url()` could be written in another way.
 */
const allowedValue = /^([\w\s#%.,'"-]|(rgb|hsl)a?\([\d\s%.,/]*\))+$/i

/** Removes from a style whatever could load a resource or cover other content. */
export const richStyle = (style: string) =>
  style
    .split(';')
    .map((declaration) => declaration.split(':').map((part) => part.trim()))
    .filter(
      ([name, value = '']) =>
        allowedProperties.test(name!.toLowerCase()) && allowedValue.test(value),
    )
    .map(([name, value]) => `${name}: ${value}`)
    .join('; ')
