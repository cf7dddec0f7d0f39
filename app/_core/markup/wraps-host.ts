import type { Component } from 'vue'
import { namesIn } from './safe-tags'

declare module 'vue' {
  interface ComponentCustomOptions {
    /**
     * Set by a widget that responds to taps. If a page names such a widget in an attribute or class of an
     * element, the widget wraps this element, so that all of it can be tapped. The widget's root is a
     * `<TapArea>`.
     */
    wrapsContent?: boolean
  }
}

/** Elements that cannot contain a widget, because they are empty or allow only certain children. */
const cannotContainWidget = namesIn(
  'audio br dl hr iframe img input ol picture select svg table textarea ul video',
)

/** Elements that a widget must not wrap, because they depend on their parent or structure the text. */
const mustNotBeWrapped = namesIn('caption dd dt figcaption h1 h2 h3 h4 h5 h6 li p summary td th')

/**
 * Returns whether a widget wraps the element that names it in an attribute or class. Otherwise the
 * element wraps the widget.
 */
export const wrapsHost = (tag: string, widget: Component) =>
  cannotContainWidget.has(tag) || ('wrapsContent' in widget && !mustNotBeWrapped.has(tag))
