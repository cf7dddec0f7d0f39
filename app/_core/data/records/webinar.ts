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

/** The choices of a registered person. */
export type RegistrantChoices = Optional<{
  notification: Optional<{ beforeStart: boolean; oneDayBefore: boolean; whenStart: boolean }>
  settings: Optional<{ showOnRegistrantList: boolean }>
}>

/** The live part of an event, with the fields that the current user may see. */
export type Webinar = { token: string } & WebinarProgress &
  RegistrantChoices &
  Optional<{
    topic: string
    description: string
    startAt: string
    /** An ISO 8601 duration, or milliseconds. */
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
    /** Has no name if the person doesn't want to be listed. */
    profile: ProfileSummary

    /** These fields come from the registration form. */
    firstname: string
    lastname: string
    email: string
    joinUrl: string
    metadata: Record<string, unknown>
  }>

export type WebinarPanelist = { token: string } & Optional<{
  host: boolean
  /** The data from the invitation, for a person without a profile. */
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
    /** The label of the question. */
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
  /** Missing until the poll has been saved. */
  token: string
  question: string
  status: 'PENDING' | 'OPEN' | 'CLOSED'
  options: WebinarPollOption[]
  vote: WebinarVote
}>

export type WebinarPollOption = Optional<{
  token: string
  option: string
  /** Marks the option for removal at the next save. */
  deleted: boolean
  votes: number
  /** In percent. */
  votesShare: number
}>

/** `token` is that of the chosen option. `option` is its text, which is set once the user has voted. */
export type WebinarVote = Optional<{ token: string; option: string }>
