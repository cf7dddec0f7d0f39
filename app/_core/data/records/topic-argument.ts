import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { ProfileSummary } from './participant'

export type StepTopic = {
  id: Id
} & Optional<{
  state: string
  content: Optional<{ subject: string }>
}>

/** A message on the discussion board of a step. */
export type TopicArgument = {
  id: number
} & Optional<{
  topic: StepTopic
  /** The id of the message that this one replies to. */
  parent: number
  body: string
  /** The depth of a reply. 0 for messages on the board itself. */
  level: number
  numberOfResponses: number
  children: TopicArgument[]
  profile: Pick<ProfileSummary, 'id' | 'firstname' | 'lastname'>
  /** Whether there are no more pages of messages to load. Only the first message of a page has this field. */
  isLast: boolean
}>
