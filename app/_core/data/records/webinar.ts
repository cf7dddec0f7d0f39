import type { Optional } from '../../kernel/optional'
import type { FileRecord } from './file-record'
import type { ProfileSummary } from './participant'

export type WebinarStatus = 'SCHEDULED' | 'READY' | 'LIVE' | 'FINISHED' | 'CANCELED'

/** The state of a webinar. These fields change when the host starts or stops it, or opens the chat. */
export type WebinarProgress = Optional<{
  status: WebinarStatus
  /** The chat room in which the audience asks the panel questions. */
  chatRoom: { roomId: string }
  /** The URL of the live video stream. It is only present while the webinar is live. */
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
    /** The URL of the video meeting in which the panel speaks. Only panelists receive this field. */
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

/**
 * An answer that people can choose in the registration form of a webinar. If it is a plain string, that
 * string is both its value and its label.
 */
export type RegistrationChoice =
  string | Optional<{ label: string; value: string | number | boolean }>

/**
 * The fields that questions of the registration form share with their sub-questions. `placeholder` and the
 * label can be translation keys.
 */
type Question = Optional<{
  placeholder: string
  required: boolean
  values: RegistrationChoice[]
  help: string
  fields: RegistrationSubField[]
}>

/**
 * A question in the registration form of a webinar. The answer is stored in the field `metadata[name]` of the
 * registration.
 */
export type WebinarRegistrationField = { name: string } & Question & Optional<{ label: string }>

export type RegistrationSubField = Question &
  Optional<{
    type: string
    /** The text of the sub-question, which is shown as its label. */
    name: string
    /**
     * The path of the registration's field in which the answer is stored, such as "metadata.ward". If it is
     * missing, `identifier` is used instead.
     */
    field: string
    identifier: string
    pattern: string
    /** An expression that decides whether the sub-question is shown. It is shown if the value is true. */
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
  /** If true, the service removes this option when the poll is saved. */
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
