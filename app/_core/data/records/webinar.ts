import type { Optional } from '../../kernel/optional'
import type { FileRecord } from './file-record'
import type { ProfileSummary } from './participant'

export type WebinarStatus = 'SCHEDULED' | 'READY' | 'LIVE' | 'FINISHED' | 'CANCELED'

/** What changes about a webinar when somebody leads it. */
export type WebinarProgress = Optional<{
  status: WebinarStatus
  /** Where questions to the panel go. */
  chatRoom: { roomId: string }
  /** The address of its stream, while it is live. */
  player: Optional<{ hls: string }>
}>

/** What somebody has chosen who is registered. */
export type RegistrantChoices = Optional<{
  notification: Optional<{ beforeStart: boolean; oneDayBefore: boolean; whenStart: boolean }>
  settings: Optional<{ showOnRegistrantList: boolean }>
}>

/** The live part of an event, as the one sees it who asks. */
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
    /** The meeting in which the panel sits; only panelists are told. */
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
    /** Has no name for who does not want to be listed. */
    profile: ProfileSummary

    /** Of a registration by the form. */
    firstname: string
    lastname: string
    email: string
    joinUrl: string
    metadata: Record<string, unknown>
  }>

export type WebinarPanelist = { token: string } & Optional<{
  host: boolean
  /** As they were typed, for somebody without a profile. */
  email: string
  firstname: string
  lastname: string
  profile: ProfileSummary
}>

/** A text is its own label. */
export type RegistrationChoice =
  string | Optional<{ label: string; value: string | number | boolean }>

/** What both a question and its sub-questions have. Label and placeholder may be translation keys. */
type Question = Optional<{
  placeholder: string
  required: boolean
  values: RegistrationChoice[]
  help: string
  fields: RegistrationSubField[]
}>

/** What the organisers ask of those who register; its answer is `metadata[name]`. */
export type WebinarRegistrationField = { name: string } & Question & Optional<{ label: string }>

export type RegistrationSubField = Question &
  Optional<{
    type: string
    /** Its label. */
    name: string
    /** Where its answer goes in the registration, such as "metadata.ward"; else `identifier` says it. */
    field: string
    identifier: string
    pattern: string
    /** An expression that tells when it is shown. */
    condition: string
  }>

export type WebinarQuestion = { message: string }

export type WebinarPoll = Optional<{
  /** Once it has been saved. */
  token: string
  question: string
  status: 'PENDING' | 'OPEN' | 'CLOSED'
  options: WebinarPollOption[]
  vote: WebinarVote
}>

export type WebinarPollOption = Optional<{
  token: string
  option: string
  /** The next save removes it. */
  deleted: boolean
  votes: number
  /** In percent. */
  votesShare: number
}>

/** The token is that of the chosen option; its text comes with it once the user has voted. */
export type WebinarVote = Optional<{ token: string; option: string }>
