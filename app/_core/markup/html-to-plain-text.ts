/** The text of a piece of markup, on one line. Character references stay as they are written. */
export const htmlToPlainText = (html: string) => html.replace(/<[^<>]*>/g, '').replace(/\s+/g, ' ')
