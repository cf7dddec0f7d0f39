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
  /** The message that it answers. */
  parent: number
  body: string
  /** 0 on the board itself. */
  level: number
  numberOfResponses: number
  children: TopicArgument[]
  profile: Pick<ProfileSummary, 'id' | 'firstname' | 'lastname'>
  /** On the first of a page: no page follows. */
  isLast: boolean
}>
