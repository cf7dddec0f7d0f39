import { namesIn } from './safe-tags'
import type { Attributes } from './widget-inputs'

const fieldTags = namesIn('button fieldset input label legend optgroup option select textarea')
const sendingTags = namesIn('button input select textarea')

/** A page can have buttons and fields, but none that asks for a password or could turn into one. */
export const isField = (tag: string, { type = '' }: Attributes) =>
  fieldTags.has(tag) && !/password|\{\{/i.test(type)

/** They belong to no form, also where a screen shows the page within one, and no browser fills them in. */
export const fieldAttributes = (tag: string): Attributes =>
  sendingTags.has(tag) ? { autocomplete: 'off', form: 'none' } : {}
