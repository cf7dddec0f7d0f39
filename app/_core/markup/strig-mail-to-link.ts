/** A piece of a text. If it has an `href`, it is a link. */
export interface TextPiece {
  text: string
  href?: string
}

const web = /\b(?:https?|ftp|file):\/\/[-\w@+&#/%?=~|!:,.;]*[-\w@+&#/%=~|]/
/**
 * Matches an email address. The part before the @ has at most 64 characters, as on mail servers. Without
 * a limit, a very long word would take too long to match.
 */
const mail = /[\w.+-]{1,64}@[\w.-]+\.[\w-]+/
const address = new RegExp(`(${web.source}|${mail.source})`, 'i')

/** Splits a plain text into its email addresses and URLs, and the text between them. */
export const strigMailToLink = (text?: string | null): TextPiece[] =>
  String(text ?? '')
    .split(address)
    .map((text, index) => (index % 2 ? { text, href: hrefOf(text) } : { text }))
    .filter(({ text }) => text)

const hrefOf = (found: string) => (found.includes('://') ? found : `mailto:${found}`)

/** Returns the attributes of a link. A web page opens outside the app and gets no reference to it. */
export const linkAttributes = (href: string) =>
  href.startsWith('mailto:')
    ? { href }
    : { href, class: 'external-link', rel: 'noreferrer noopener', target: '_blank' }
