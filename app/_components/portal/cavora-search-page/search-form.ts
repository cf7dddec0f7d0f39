import type { RawParams } from '@uirouter/core'
import { reactive } from 'vue'

const kinds = ['pages', 'blog', 'event', 'course', 'libraryFile', 'product', 'step']

/** The parameters of a search, in the URL as well as in the request. */
export interface Search {
  q?: string
  types: string[]
}

/** Creates the state of the search form. The initial values come from the parameters of the screen. */
export function searchForm({ query, q, types }: RawParams) {
  const isOn = (kind: string) => !types?.length || [types].flat().includes(kind)
  const form = reactive({
    query: String(query || q || ''),
    types: Object.fromEntries(kinds.map((kind) => [kind, isOn(kind)])),
    toSearch: (): Search => ({
      q: form.query.trim() || undefined,
      types: kinds.filter((kind) => form.types[kind]),
    }),
  })
  return form
}

export type SearchForm = ReturnType<typeof searchForm>
