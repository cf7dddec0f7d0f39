/** What a style may say about the looks of a text. None of these takes an element from its place. */
const looks =
  /^(color|background-color|font(-[a-z]+)?|text-(align|decoration|transform)|line-height|vertical-align|list-style-type|float|(max-)?width|height|(border|margin|padding)(-(top|right|bottom|left))?)$/

/** Words, numbers and colours: no other function, and no escape that could spell one. */
const plainValue = /^([\w\s#%.,'"-]|(rgb|hsl)a?\([\d\s%.,/]*\))+$/i

/** Of the style of a rich text, what loads nothing and covers nothing. */
export const richStyle = (style: string) =>
  style
    .split(';')
    .map((declaration) => declaration.split(':').map((part) => part.trim()))
    .filter(([name, value = '']) => looks.test(name!.toLowerCase()) && plainValue.test(value))
    .map(([name, value]) => `${name}: ${value}`)
    .join('; ')
