import { isRecord } from '../kernel/fields'
import type { HubTag } from './records/hub-tag'

/** Derives a slug from a name, as the services do. A slug stays unchanged. */
const slugOf = (name: string) => name.trim().toLowerCase().replace(/\s+/g, '-')

/** Turns tags into records. Some services send only their names. */
export const readTags = (tags: unknown): HubTag[] =>
  (Array.isArray(tags) ? tags : []).flatMap((tag: unknown) => {
    if (typeof tag !== 'string') return isRecord(tag) ? (tag as HubTag) : []
    return tag ? { id: tag, slug: slugOf(tag), name: tag } : []
  })
