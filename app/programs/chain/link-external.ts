/** Marks the first link of a text so that it opens outside the app. */
export const linkExternal = (html = '') =>
  html.replace(/target="[^"]*"/, '').replace(/\shref=/, ' link-external target="_system"$&')
