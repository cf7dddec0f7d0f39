import { ENVIRONMENT } from '../../config/environment'
import { withQuery } from '../../http/file-address'
import { isRecord } from '../../kernel/fields'
import type { AppStateLink } from '../records/app-state-link'
import type { NetworkAttachment } from '../records/network-entry'
import { APP_NETWORK } from './app-network'
import {
  announceRepost,
  deleteEntry,
  mayDelete,
  openCommentBox,
  toggleLike,
} from './entry-operations'
import { formatBody } from './format-body'
import type { EntryFields, NetworkAction, NetworkEntry } from './types'

const { ACTIONS, STATISTICS, MENU } = APP_NETWORK.models

const kinds = ['FAVORITES', 'COMMENTS', 'REPOST'] as const
type Kind = (typeof kinds)[number]

/**
 * Returns what the button for likes, comments or reposts has in common with the counter beside it: the
 * number, and whether the user has already done this.
 */
function stateOf(entry: NetworkEntry, kind: Kind) {
  const [done, total] = {
    FAVORITES: [entry.reaction, entry.totalOfReactions] as const,
    COMMENTS: [entry.commented, entry.totalOfComments] as const,
    REPOST: [entry.reposted, entry.totalOfReposts] as const,
  }[kind]
  const data = { entriesId: entry.token, networkId: entry.instancesId }
  return { active: Boolean(done), total: total ?? 0, data }
}

function actionOf(entry: NetworkEntry, kind: Kind): NetworkAction {
  const { action, params } = {
    FAVORITES: { action: toggleLike, params: { isCommenting: true } },
    COMMENTS: { action: openCommentBox, params: {} },
    REPOST: { action: announceRepost, params: { repostToken: entry.token } },
  }[kind]
  const { data, ...state } = stateOf(entry, kind)
  return { ...ACTIONS[kind], ...state, data: { ...data, ...params }, action }
}

const hasFile = (item: unknown): item is NetworkAttachment =>
  isRecord(item) && isRecord(item.file) && Boolean(item.file.id)

const thumbnailOf = (id: number) =>
  withQuery(`${ENVIRONMENT.api.filesV1}/${id}/view`, {
    format: 'thumbnail',
    quality: 75,
    width: 640,
  })

/** Converts the fields of an entry from the service into what the widgets need. */
export const SocialMethods = {
  mapActions:
    (filter: readonly Kind[] = kinds) =>
    (entry: NetworkEntry) =>
      filter.map((kind) => actionOf(entry, kind)),

  mapStatistics: (entry: NetworkEntry): NetworkAction[] =>
    kinds.map((kind) => ({ ...STATISTICS[kind], ...stateOf(entry, kind) })),

  mapMenu: (entry: NetworkEntry): NetworkAction[] | undefined =>
    mayDelete(entry)
      ? [{ ...MENU.DELETE, active: true, data: { entriesId: entry.token }, action: deleteEntry }]
      : undefined,

  mapAttachments(sent: unknown): NetworkAttachment[] {
    const attachments = Array.isArray(sent) ? sent.filter(hasFile) : []
    for (const { file } of attachments) file.mediaUrl ||= thumbnailOf(file.id)
    return attachments
  },

  mapStates: (sent: unknown): AppStateLink[] => [sent].flat().filter(isRecord),

  instanceFormat(this: EntryFields) {
    return formatBody(this.body ?? '')
  },
}
