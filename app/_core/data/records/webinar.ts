import type { Optional } from '../../kernel/optional'
import type { FileRecord } from './file-record'
import type { ProfileSummary } from './participant'

export type WebinarStatus = 'SCHEDULED' | 'READY' | 'LIVE' | 'FINISHED' | 'CANCELED'

/** The fields of a webinar that change while a host runs it. */
export type WebinarProgress = Optional<{
  status: WebinarStatus
  /** The chat room for questions to the panel. */
  chatRoom: { roomId: string }
  /** The URL of the stream, while the webinar is live. */
  player: Optional<{ hls: string }>
}>

/**
 * What a person has chosen when registering for a webinar: which reminders they get, and whether other
 * participants can see their name.
 */
export type RegistrantChoices = Optional<{
  notification: Optional<{ beforeStart: boolean; oneDayBefore: boolean; whenStart: boolean }>
  settings: Optional<{ showOnRegistrantList: boolean }>
}>

/**
 * A live webinar, which belongs to an event. Some fields are only sent to certain users, for example to
 * panelists.
 */
export type Webinar = { token: string } & WebinarProgress &
  RegistrantChoices &
  Optional<{
    topic: string
    description: string
    startAt: string
    /** The planned duration: an ISO 8601 duration such as "PT1H", or a number of milliseconds. */
    duration: string | number
    posterFileId: number
    posterFile: FileRecord
    posterUrl: string
    recordings: WebinarRecording[]
    /** The URL of the panel's meeting. Only panelists receive it. */
    joinUrl: string
    isPanelist: boolean
    isRegistrant: boolean
    registrationFields: WebinarRegistrationField[]
    panelists: WebinarPanelist[]
    registrants: WebinarRegistrant[]
  }>

export type WebinarRecording = { file: FileRecord } & Optional<{ type: FileRecord['type'] }>

export type WebinarRegistrant = RegistrantChoices &
  Optional<{
    token: string
    /** The profile of the registered person. It contains no name if they don't want to be listed. */
    profile: ProfileSummary

    /** The answers that the person has given in the registration form. */
    firstname: string
    lastname: string
    email: string
    joinUrl: string
    metadata: Record<string, unknown>
  }>

export type WebinarPanelist = { token: string } & Optional<{
  host: boolean
  /** The name and email address from the invitation. Used for panelists who have no profile. */
  email: string
  firstname: string
  lastname: string
  profile: ProfileSummary
}>

/** A possible answer to a registration question. A plain text is both its value and its label. */
export type RegistrationChoice =
  string | Optional<{ label: string; value: string | number | boolean }>

/** The fields that questions and sub-questions share. Label and placeholder may be translation keys. */
type Question = Optional<{
  placeholder: string
  required: boolean
  values: RegistrationChoice[]
  help: string
  fields: RegistrationSubField[]
}>

/** A question of the registration form. Its answer is stored in `metadata[name]`. */
export type WebinarRegistrationField = { name: string } & Question & Optional<{ label: string }>

export type RegistrationSubField = Question &
  Optional<{
    type: string
    /** The label of the sub-question in the registration form. */
    name: string
    /**
     * Where the answer is stored in the registration, such as "metadata.ward". If missing, `identifier` is
     * used.
     */
    field: string
    identifier: string
    pattern: string
    /** An expression. The question is only shown if its value is true. */
    condition: string
  }>

export type WebinarQuestion = { message: string }

export type WebinarPoll = Optional<{
  /** The id of the poll. A poll that was not saved yet has none. */
  token: string
  question: string
  status: 'PENDING' | 'OPEN' | 'CLOSED'
  options: WebinarPollOption[]
  vote: WebinarVote
}>

export type WebinarPollOption = Optional<{
  token: string
  option: string
  /** Whether the next save of the poll removes this option. */
  deleted: boolean
  votes: number
  /** The share of all votes that this option has received, in percent. */
  votesShare: number
}>

/**
 * The current user's vote in a poll. `token` is the id of the chosen option, and `option` is its text, which
 * the service adds when the vote is saved.
 */
export type WebinarVote = Optional<{ token: string; option: string }>
