import { isRecord } from '../kernel/fields'
import type { HubTag } from './records/hub-tag'

/** As services make it from a name; a slug stays as it is. */
const slugOf = (name: string) => name.trim().toLowerCase().replace(/\s+/g, '-')

/** Tags come as records, or as their names alone. */
export const readTags = (tags: unknown): HubTag[] =>
  (Array.isArray(tags) ? tags : []).flatMap((tag: unknown) => {
    if (typeof tag !== 'string') return isRecord(tag) ? (tag as HubTag) : []
    return tag ? { id: tag, slug: slugOf(tag), name: tag } : []
  })
