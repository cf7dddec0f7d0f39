import type { AppStateLink } from '@/_core/data/records/app-state-link'
import type { SearchResult } from '@/_core/data/records/search-result'
import { type Fields, isRecord, pickFields } from '@/_core/kernel/fields'
import { APP_STATES } from './app-states-constants'
import { firstValue } from './first-value'

const { blog, course, event, libraryFile, pages, step } = APP_STATES.types

const typesOfResults = new Map([
  ['CERTIFICATE', step],
  ['CONTENT', step],
  ['EXAM', step],
  ['MULTIPLE_CHOICE', step],
  ['SURVEY', step],
  ['NEWS', blog],
  ['EVENTS', event],
  ['PAGE', pages],
  ['SELF_PACED', course],
  ['TIME_LIMITED', course],
])

/**
 * Returns the type of a link to this search result, and the key in `APP_STATES` of the screen that the link
 * opens. Returns undefined if the app cannot link to such a result.
 */
export function getStateTypes(item: SearchResult) {
  const type = typesOfResults.get(item.type) ?? (item.libraryFileType ? libraryFile : undefined)
  return type && { state: type.state[item.course ? 'course' : 'hub'], type: type.label }
}

export function getState(item: SearchResult, baseParams: Fields = {}): AppStateLink | false {
  const types = isRecord(item) && getStateTypes(item)
  if (!types) return false

  const target = APP_STATES.actions.state[types.state]
  const params = { ...baseParams }
  for (const { input, output } of target.params) params[output] ||= firstValue(item, input)
  return {
    data: pickFields(item, (name) => !name.startsWith('$')),
    id: firstValue(item, ['token', 'id', 'slug']),
    name: target.name,
    params,
    type: types.type,
  }
}
