export const namesIn = (text: string) => new Set(text.trim().split(/\s+/))

/** The tags that a page can use: text, tables, media, drawings and formulas. */
export const safeTags = namesIn(`
  a abbr address area article aside audio b bdi bdo big blockquote br caption center cite code col
  colgroup data dd del details dfn div dl dt em figcaption figure font footer h1 h2 h3 h4 h5 h6 header
  hgroup hr i iframe img ins kbd li main map mark menu nav ol p picture pre q rp rt ruby s samp section
  small source span strike strong sub summary sup table tbody td tfoot th thead time tr track tt u ul
  var video wbr

  circle clipPath defs desc ellipse g line linearGradient marker mask path pattern polygon polyline
  radialGradient rect stop svg symbol text textPath tspan

  math menclose merror mfrac mi mmultiscripts mn mo mover mpadded mphantom mprescripts mroot mrow ms
  mspace msqrt mstyle msub msubsup msup mtable mtd mtext mtr munder munderover`)

/** Tags that are removed together with their content, because it is not meant to be read. */
export const removedTags = namesIn(
  'datalist noembed noframes noscript object script select style template textarea title xmp',
)
