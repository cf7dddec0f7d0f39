/** A piece of a text; one with an address is a link. */
export interface TextPiece {
  text: string
  href?: string
}

const web = /\b(?:https?|ftp|file):\/\/[-\w@+&#/%?=~|!:,.;]*[-\w@+&#/%=~|]/
/** Its first part is no longer than a mail server takes, so that a long word is soon read. */
const mail = /[\w.+-]{1,64}@[\w.-]+\.[\w-]+/
const address = new RegExp(`(${web.source}|${mail.source})`, 'i')

/** Finds the mail and web addresses in a plain text. It gives pieces, and never markup. */
export const strigMailToLink = (text?: string | null): TextPiece[] =>
  String(text ?? '')
    .split(address)
    .map((text, index) => (index % 2 ? { text, href: hrefOf(text) } : { text }))
    .filter(({ text }) => text)

const hrefOf = (found: string) => (found.includes('://') ? found : `mailto:${found}`)

/** A web page opens beside the app, and learns nothing of it. */
export const linkAttributes = (href: string) =>
  href.startsWith('mailto:')
    ? { href }
    : { href, class: 'external-link', rel: 'noreferrer noopener', target: '_blank' }
