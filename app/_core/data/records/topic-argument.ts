import type { ProfileSummary } from './participant'

export interface StepTopic {
  id: number
  state: string
  content: { subject: string }
}

/** A message on the discussion board of a step. */
export interface TopicArgument {
  id: number
  topic: StepTopic
  /** The message that it answers. */
  parent?: number
  body: string
  /** 0 on the board itself. */
  level: number
  numberOfResponses: number
  children?: TopicArgument[]
  profile: Pick<ProfileSummary, 'id' | 'firstname' | 'lastname'>
  /** On the first of a page: no page follows. */
  isLast?: boolean
}
