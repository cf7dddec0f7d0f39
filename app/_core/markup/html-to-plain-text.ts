/** Removes the tags from HTML and puts the text on one line. Entities such as `&amp;` are not decoded. */
export const htmlToPlainText = (html: string) => html.replace(/<[^<>]*>/g, '').replace(/\s+/g, ' ')
