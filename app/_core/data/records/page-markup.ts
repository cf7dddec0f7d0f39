declare const byEditors: unique symbol

/**
 * HTML that was written by a hub's editors, for example in a page, a news article or a course step. It may
 * contain expressions and widgets, which the component `DynamicElement` runs. To keep other people's texts
 * from running there, that component accepts only this type. Never cast a string to it: only fields of
 * records from a service may have this type.
 */
export type PageMarkup = string & { readonly [byEditors]: true }
