import type { RawParams } from '@uirouter/core'
import { reactive } from 'vue'

const kinds = ['pages', 'blog', 'event', 'course', 'libraryFile', 'product', 'step']

/** What is searched for, as an address and a request say it. */
export interface Search {
  q?: string
  types: string[]
}

/** What the user has typed and ticked; it begins with what the address of the screen says. */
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
