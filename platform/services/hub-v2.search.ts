/*
 * Answers a search request over the hub's records. The request picks the kinds of records, each
 * kind supplies its records as partial search results, and one filter then applies id, tags and
 * text to the combined list before it is paged. Course steps depend on the current user: the text
 * of a lesson is added only if that user may open it, so closed text can neither match nor appear.
 */
import type { SearchResult } from '../../app/_core/data/records/search-result.ts'
import type { StepRecord } from '../records/course-steps.ts'
import type { Records } from '../records/records.ts'
import { toTranslatedJson } from '../rules/language.ts'
import { paged } from '../rules/paging.ts'
import { type Context, service } from '../rules/service.ts'
import { memberOf } from './member.ts'
import { visibleEvents } from './webinar.ts'

export const search = service()

/** The types of search results by which the app can filter, and the records of each type. */
const kinds: Record<string, (records: Records, c: Context) => Partial<SearchResult>[]> = {
  blog: ({ news }) => news,
  course: ({ courses }) => courses,
  event: (_, c) => visibleEvents(c),
  libraryFile: ({ library }) => library.filter(({ courseSlug }) => !courseSlug),
  pages: ({ pages }) => pages,
  product: ({ products }) => products,
  step: ({ courses, courseSteps }, c) =>
    courses.flatMap((course) =>
      (courseSteps[course.slug] ?? []).map((step) => ({
        ...foundStep(c, course.slug, step),
        course,
      })),
    ),
}

/**
 * Returns a course step as a search result. The result contains text only if the step is a lesson that the
 * user may open.
 */
function foundStep(
  c: Context,
  courseSlug: string,
  { id, type, content, startsLocked }: StepRecord,
) {
  const { progress, stepContents } = c.env.records
  const { rights, courses } = memberOf(c)
  const own = progress.find(
    (one) => one.courseSlug === courseSlug && one.personId === c.get('person')?.id,
  )
  // A step that does not start locked is open even without a progress record. One that starts
  // locked needs its id in the user's `unlocked` list.
  const isOpen = !startsLocked || own?.unlocked.includes(id)
  const unlocked = Boolean(rights.administrator || (courses[courseSlug]?.scholar && isOpen))
  const text = unlocked && type === 'CONTENT' ? stepContents[id] : undefined
  const program =
    type === 'CERTIFICATE'
      ? c.env.records.courses.find(({ slug }) => slug === courseSlug)?.content.title
      : undefined
  return { id, type, unlocked, content: { title: content.title, content: text, program } }
}

/**
 * Drops empty parts, so "a,,b" gives two entries, and a missing or empty parameter gives an empty
 * list.
 */
const listOf = (text = '') => text.split(',').filter(Boolean)

search.get('/hubs/:hub/search', (c) => {
  const { q = '', id, types, tags, areTagsExclusive } = c.req.query()
  const wantedTags = listOf(tags)

  function isWanted(record: Partial<SearchResult>) {
    const slugs = record.tags?.map(({ slug }) => slug) ?? []
    const hasTag = (slug: string) => slugs.includes(slug)
    // With the tags "a,b", a record tagged only "a" passes unless `areTagsExclusive` is "true".
    const isTagged =
      areTagsExclusive === 'true' ? wantedTags.every(hasTag) : wantedTags.some(hasTag)
    return (
      (!id || String(record.id) === id) &&
      (wantedTags.length === 0 || isTagged) &&
      toTranslatedJson(c, record.content).toLowerCase().includes(q.toLowerCase())
    )
  }

  // Without `types`, search all kinds. An empty `types` selects none.
  const wantedKinds = types === undefined ? Object.keys(kinds) : listOf(types)
  const found = wantedKinds
    .flatMap((kind) => kinds[kind]?.(c.env.records, c) ?? [])
    .filter(isWanted)
  return paged(c, found, 'score: DESC')
})
