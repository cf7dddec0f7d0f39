declare const byEditors: unique symbol

/**
 * HTML that only the editors of a hub can write: a page, news, an event, a step. It may contain expressions
 * and widgets, which `DynamicElement` renders. That component accepts no other type, so never cast a text to
 * it: only fields of records have this type.
 */
export type PageMarkup = string & { readonly [byEditors]: true }
