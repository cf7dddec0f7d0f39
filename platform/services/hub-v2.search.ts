import type { SearchResult } from '../../app/_core/data/records/search-result.ts'
import type { Records } from '../records/records.ts'
import { paged } from '../rules/paging.ts'
import { service } from '../rules/service.ts'

export const search = service()

/** The kinds by which the client filters, and where the records of each are. */
const kinds: Record<string, (records: Records) => Partial<SearchResult>[]> = {
  blog: ({ news }) => news,
  course: ({ courses }) => courses,
  event: ({ events }) => events,
  libraryFile: ({ library }) => library,
  pages: ({ pages }) => pages,
  step: ({ courses, courseSteps }) =>
    courses.flatMap((course) =>
      (courseSteps[course.slug] ?? []).map((step) => ({ ...step, course })),
    ),
}

const listOf = (text = '') => text.split(',').filter(Boolean)

search.get('/hubs/:hub/search', (c) => {
  const { q = '', id, types, tags, areTagsExclusive } = c.req.query()
  const wantedTags = listOf(tags)

  function isWanted(record: Partial<SearchResult>) {
    const slugs = record.tags?.map(({ slug }) => slug) ?? []
    const hasTag = (slug: string) => slugs.includes(slug)
    const isTagged =
      areTagsExclusive === 'true' ? wantedTags.every(hasTag) : wantedTags.some(hasTag)
    return (
      (!id || String(record.id) === id) &&
      (wantedTags.length === 0 || isTagged) &&
      JSON.stringify(record.content).toLowerCase().includes(q.toLowerCase())
    )
  }

  const wantedKinds = types === undefined ? Object.keys(kinds) : listOf(types)
  const found = wantedKinds.flatMap((kind) => kinds[kind]?.(c.env.records) ?? []).filter(isWanted)
  return paged(c, found, 'score: DESC')
})
