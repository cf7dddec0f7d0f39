import { namesIn } from './safe-tags'

/** These hold nothing, or nothing but parts of their own. */
const withoutRoom = namesIn(
  'audio br dl hr iframe img input ol picture select svg table textarea ul video',
)

/** These are what they are by their place in the text. */
const inPlace = namesIn('caption dd dt figcaption h1 h2 h3 h4 h5 h6 li p summary td th')

/** These make all of an element a thing to tap, or keep it from being one. */
const forTaps = namesIn('disable-on-loading files-selection view-file zoom-view')

/**
 * An element that carries a widget, as an attribute or a class, stays on the page. The widget stands
 * within it, unless this says that it stands around it.
 */
export const standsAround = (widget: string, tag: string) =>
  withoutRoom.has(tag) || (forTaps.has(widget) && !inPlace.has(tag))
