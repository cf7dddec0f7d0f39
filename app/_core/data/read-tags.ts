import { isRecord } from '../kernel/fields'
import type { HubTag } from './records/hub-tag'

/** Derives a tag's slug from its name in the same way as the services: "First aid" becomes "first-aid". */
const slugOf = (name: string) => name.trim().toLowerCase().replace(/\s+/g, '-')

/** Turns the tags in a response into records, because some services send only the names of the tags. */
export const readTags = (tags: unknown): HubTag[] =>
  (Array.isArray(tags) ? tags : []).flatMap((tag: unknown) => {
    if (typeof tag !== 'string') return isRecord(tag) ? (tag as HubTag) : []
    return tag ? { id: tag, slug: slugOf(tag), name: tag } : []
  })
