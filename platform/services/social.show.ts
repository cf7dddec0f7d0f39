/*
 * Builds the response for one network entry from the stored entries, files and people. Nothing is
 * stored here: totals and the user's own marks are counted anew for each call. A repost contains
 * its source, which goes through the same function.
 */
import type { SentEntry } from '../../app/_core/data/records/network-entry.ts'
import type { EntryRecord } from '../records/entries/entry.ts'
import { fileRecord } from '../records/files.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { accessOf } from './social.access.ts'

/**
 * Returns a network entry as the service sends it, with the number of likes, comments and reposts, and
 * whether the current user has added one.
 */
export function showEntry(c: Context, entry: EntryRecord): SentEntry {
  const { token, body, publishedAt, status, states, likes } = entry
  // Comes before the access check and the lookups, so a repost of a deleted entry contains just
  // this token and status.
  if (status === 'DELETED') return { token, status }

  const { entries, files, people } = c.env.records
  const me = signedIn(c).id
  // Uses the network of the entry and not the one in the URL, because some lists combine several
  // networks and have none in their URL.
  const { network, moderator } = accessOf(c, entry.instanceId)
  const author = people.find(({ id }) => id === entry.personId)
  const role = network.roles?.find(({ externalId }) => externalId === entry.feedId)
  // Searches deleted entries too, unlike the totals below, so that a repost can show that its
  // source is gone.
  const source = entries.find((other) => other.token === entry.repostToken)
  const remaining = entries.filter((other) => other.status !== 'DELETED')
  // Counts direct comments only.
  const comments = remaining.filter(({ parentToken }) => parentToken === token)
  const reposts = remaining.filter(({ repostToken }) => repostToken === token)
  const isMine = ({ personId }: EntryRecord) => personId === me

  return {
    token,
    body,
    publishedAt,
    status,
    states,
    instance: { token: network.instanceId, name: network.name, slug: network.slug },
    profile: author && { id: author.id, name: author.name },
    role: role && { token: role.externalId, label: role.label, writePolicy: role.writePolicy },
    attachments: entry.fileIds?.map((id) => ({
      file: files.find((file) => file.id === id) ?? fileRecord(id, `picture-${id}.svg`, 12_000),
    })),
    repost: source && showEntry(c, source),
    totalOfReactions: likes.length,
    totalOfComments: comments.length,
    totalOfReposts: reposts.length,
    reaction: likes.includes(me) ? 'like' : undefined,
    commented: comments.some(isMine),
    reposted: reposts.some(isMine),
    owner: isMine(entry),
    moderator,
  }
}
