import type { Component } from 'vue'
import { namesIn } from './safe-tags'

declare module 'vue' {
  interface ComponentCustomOptions {
    /**
     * For a widget that is for taps: on a page, it stands around the element that carries it, so that all
     * of that takes them. Its root is a `<TapArea>`.
     */
    standsAround?: boolean
  }
}

/** These hold nothing, or nothing but parts of their own. */
const withoutRoom = namesIn(
  'audio br dl hr iframe img input ol picture select svg table textarea ul video',
)

/** These are what they are by their place in the text. */
const inPlace = namesIn('caption dd dt figcaption h1 h2 h3 h4 h5 h6 li p summary td th')

/** An element that carries a widget, as an attribute or a class, stays: either within that, or around it. */
export const isWithin = (tag: string, widget: Component) =>
  withoutRoom.has(tag) || ('standsAround' in widget && !inPlace.has(tag))
