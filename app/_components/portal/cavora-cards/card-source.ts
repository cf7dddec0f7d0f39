import { ref } from 'vue'
import { APP_CONTENT_CONSTANT } from '@/_core/config/app-content-constant'
import { HubsEvents, HubsNews, HubsSearch, HubsTags } from '@/_core/data/cavora-v2'
import type { HubTag } from '@/_core/data/records/hub-tag'
import type { Pagination } from '@/_core/http/pagination'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { isRecord } from '@/_core/kernel/fields'
import { scope } from '@/_core/kernel/scope'
import { readCount } from '@/_core/markup/read-count'
import type { CardRecord } from '../cavora-cards-item/card-record'
import { setCardPictures } from '../cavora-cards-item/first-picture'
import { allContentTypes, type ContentType } from '../cavora-types-item/content-type'

export interface CardListInputs {
  hasAction?: boolean
  hasType?: boolean
  hasTagsSelector?: boolean
  hasTypesSelector?: boolean
  /** The layout of the cards: "FEED", "MODULE" or "LIST". */
  mode?: string
  /** Additional query parameters for the request, such as `limit`. */
  params?: object
  /** The tags by which the cards are filtered, or the slugs of these tags. By default all tags of the hub. */
  tags?: (HubTag | string)[]
  /** The translation key of the heading above the cards. */
  title?: string
  /** Where the cards come from: "NEWS" or "EVENTS". With any other value, they come from the hub's search. */
  type?: string
  /**
   * The content types to show. The app's own types can be given by their names, such as "BLOG", and others by
   * their slugs.
   */
  types?: (ContentType | string | number)[]
}

type CardPage = CardRecord[] & Partial<Pagination>

const listOf = <T>(input?: T[]) => (Array.isArray(input) ? input : [])
export const isName = (entry: unknown): entry is string | number =>
  typeof entry === 'number' || (typeof entry === 'string' && entry !== '')

export const modeClass = (mode?: string) =>
  `is-${mode === 'FEED' || mode === 'MODULE' ? mode.toLowerCase() : 'list'}-mode`

/** Returns a function that loads a list of cards page by page, and the tags and types that filter them. */
export function cardSource(inputs: CardListInputs, isType: (entry: unknown) => boolean) {
  const hubsSlug = scope.hub?.slug
  const params = isRecord(inputs.params) ? inputs.params : {}
  const types = listOf(inputs.types)
  const typesSelector = types.length > 0 ? types.filter(isType).map(typeOf) : allContentTypes
  const given = listOf(inputs.tags).filter((tag) => isName(tag) || isName(tag?.slug))
  const tags = ref(given.map((tag) => tagOf(tag, [])))

  const hasSlugs = given.some(isName)
  /**
   * Whether the names of the tags are still loading. Until then, the tag selector is empty or has only slugs.
   */
  const areTagsLoading = ref(!!inputs.hasTagsSelector && (given.length === 0 || hasSlugs))

  /**
   * Loads the hub's tags with their names. If the request fails, the widget shows the slugs of the tags that
   * it was given. If it was given none, it shows cards with any tag.
   */
  async function loadTags() {
    const known = (await HubsTags.query({ hubsSlug }).catch(reportUnexpected)) ?? []
    tags.value = given.length > 0 ? given.map((tag) => tagOf(tag, known)) : known
    areTagsLoading.value = false
  }
  if (inputs.hasTagsSelector && hasSlugs) void loadTags()

  async function read(page: number): Promise<CardPage> {
    if (page === 0 && tags.value.length === 0) await loadTags()
    const query = {
      hubsSlug,
      ...params,
      limit: readCount(params.limit, 6),
      page: readCount(params.page, 0) + page,
      tags: tags.value.map(({ slug }) => slug),
      types: typesSelector.map(({ slug, id }) => slug || id),
    }
    return setCardPictures(await modelOf(inputs.type).query(query))
  }

  return { tags, areTagsLoading, typesSelector, read }
}

function modelOf(type: unknown): { query(params: Record<string, unknown>): Promise<CardPage> } {
  const name = typeof type === 'string' && type.toUpperCase()
  if (name === 'EVENTS') return HubsEvents
  return name === 'NEWS' ? HubsNews : HubsSearch
}

function tagOf(tag: HubTag | string, known: HubTag[]): HubTag {
  if (!isName(tag)) return tag
  const slug = String(tag)
  return known.find((one) => one.slug === slug) ?? { id: 0, slug, name: slug }
}

function typeOf(entry: ContentType | string | number): ContentType {
  if (!isName(entry)) return entry
  const slug = String(entry)
  const own = Object.values(APP_CONTENT_CONSTANT.types).find(({ name }) => name === slug)
  return own ?? { action: 'READ_NOW', class: `is-${slug}`, name: slug.toUpperCase(), slug }
}
