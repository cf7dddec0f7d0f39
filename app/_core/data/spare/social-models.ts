import type { Fields } from '../../kernel/fields'
import { social } from '../social-v1'

/* More models of the social service. No screen uses them. */

export const SocialWebinarsPollsOptions = social(
  '/webinars/{webinarsToken}/polls/{webinarsPollsToken}/options/{webinarsPollsOptionsToken}',
).of<Fields>()

export const SocialInstancesThreadsWatchs = social(
  '/instances/{instancesId}/threads/{instancesThreadsToken}/watchs/{instancesThreadsWatchsType}{?page,limit}',
).of<Fields>()

export const SocialChatsHistory = social(
  '/chats/{chatsId}/history/{chatsHistoryId}{?page,limit}',
).of<Fields>()
