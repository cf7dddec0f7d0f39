import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { ProfileSummary } from './participant'

export type StepTopic = {
  id: Id
} & Optional<{
  state: string
  content: Optional<{ subject: string }>
}>

/** A message on the discussion board of a course step. */
export type TopicArgument = {
  id: number
} & Optional<{
  topic: StepTopic
  /** The id of the message to which this message replies. */
  parent: number
  body: string
  /**
   * How deeply this message is nested: 0 for a message on the board itself, 1 for a reply to it, 2 for a
   * reply to that reply.
   */
  level: number
  numberOfResponses: number
  children: TopicArgument[]
  profile: Pick<ProfileSummary, 'id' | 'firstname' | 'lastname'>
  /**
   * Whether the list of messages has no further pages. Only the first message of each page has this field.
   */
  isLast: boolean
}>
