declare const byEditors: unique symbol

/**
 * HTML that only the editors of a hub can write: a page, news, an event, a step. Its expressions and
 * widgets come alive in `DynamicElement`, which takes nothing else. A text gets this type from the
 * field of its record, never by a cast.
 */
export type PageMarkup = string & { readonly [byEditors]: true }
