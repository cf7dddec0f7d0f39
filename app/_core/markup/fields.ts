import { namesIn } from './safe-tags'
import type { Attributes } from './widget-inputs'

const fieldTags = namesIn('button fieldset input label legend optgroup option select textarea')
const submittedTags = namesIn('button input select textarea')

/**
 * Returns whether a page can have this form field. Password fields are not allowed, nor is an
 * expression in `type`, which could make one.
 */
export const isField = (tag: string, { type = '' }: Attributes) =>
  fieldTags.has(tag) && !/password|\{\{/i.test(type)

/** Returns attributes that turn off autofill and detach a page's field from any form around the page. */
export const fieldAttributes = (tag: string): Attributes =>
  submittedTags.has(tag) ? { autocomplete: 'off', form: 'none' } : {}
