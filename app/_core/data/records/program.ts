import type { Optional } from '../../kernel/optional'

export type ChoiceValue = string | number | boolean
/** The value of an answer, in its original type: 0, false, "" and [] are answers, and "5" is not 5. */
export type AnswerValue = ChoiceValue | ChoiceValue[]

/** A care programme as it was assigned to one person. */
export type ProgramExecution = {
  token: string
} & Optional<{
  /** One of `PROGRAM_STATUSES`. */
  status: number
  metadata: ProgramMetadata
  visibleIn: string
  updatedAt: string
  project: ProgramProject
  /** The answers so far, oldest first. */
  log: ProgramLog[]
  /** The answers of a completed programme. Only present if it was loaded by its token. */
  results: ProgramAnswer[]
}>

/** A programme that can be answered. Its chains are required: without them, it would count as completed. */
export type RunningProgram = Omit<ProgramExecution, 'project'> & {
  project: ProgramProject & { startChainId: string; nodeDataArray: ProgramChain[] }
}

export type ProgramMetadata = Optional<{
  /** One of `PROGRAM_GROUPS`. */
  group: string
  program_name: string
  /** The name of the organisation that offers the programme. */
  tenant: string
  /** The person that the programme is about, if somebody else answers for them. */
  participant: string
  patientName: string
  patientProfileId: number | string
  primaryColor: string
  secondaryColor: string
}>

/** The values of earlier executions by variable, newest first. */
type History = Record<string, unknown[] | undefined>
type EarlierValues = Optional<{ history: History; reference: Record<string, History | undefined> }>

export type ProgramProject = EarlierValues &
  Optional<{
    title: string
    description: string
    /** A file id. */
    icon: number
    slug: string
    /** The earlier values, formatted for display. */
    formatted: EarlierValues
    /** The language tag of the programme, always a single one. */
    languages: string
    availableLanguages: string[]
    progressBarEnabled: boolean
  }>

/** A question, a text or a computed step; or a row of a matrix. */
export type ChainRow = {
  /** The id of the project and that of the chain, joined by "::". */
  id: string
  type: string
} & Optional<{
  /** The name under which the answer is logged. */
  variable: Optional<{ name: string }>
  labelText: string
  values: ChainChoice[]
  validation: ChainValidation
}>

export type ProgramChain = ChainRow &
  Optional<{
    /** The id of the next chain. Empty on the last chain, and if `options` decide which is next. */
    toId: string
    options: ChainOption[]
    chains: ChainRow[]
    /** What an arithmetic chain computes. */
    sentence: string
    /** What a hidden chain computes. */
    value: string

    title: string
    description: string
    message: string
    copyright: string
    allowCopy: boolean
    optionAgree: string
    optionDisagree: string
    labelButtonConfirm: string
    allAbove: boolean
    allAboveDescription: string
    noneAbove: boolean
    noneAboveDescription: string
    subType: 'SIMPLE' | 'EMAIL' | 'PHONE'
    dateType: DateType
    decimals: number
    slider: boolean
    orientation: 'VERTICAL' | 'HORIZONTAL'
  }>

export type DateType = 'DATE' | 'DATE_TIME' | 'TIME'

/** A branch to another chain. `value` is its condition, which is empty for the else branch. */
export type ChainOption = Optional<{ value: string; toId: string }>

export type ChainChoice = { value: ChoiceValue } & Optional<{ label: string }>

export type ChainValidation = Optional<{
  /** The type of file that a media chain asks for. */
  type: 'image' | 'video' | 'audio' | 'file'
  /** The limits of a number, or of the number of ticked boxes. */
  minValue: number
  maxValue: number
  minLength: number
  maxLength: number
  minDescription: string
  maxDescription: string
  selectedDescription: string
}>

export type ProgramLog = {
  /** The id of the chain that was answered. */
  to: string
} & Optional<{ at: string; results: ProgramLogResult[] }>

export type ProgramLogResult = Optional<{
  name: string
  value: AnswerValue
  /** The service adds these two parts of the chain's id. */
  projectId: string | number
  chainId: string | number
}>

/** A question of a completed programme, with its answer. */
export type ProgramAnswer = Optional<{
  question: string
  chainType: string
  value: AnswerValue
  label: string | string[]
  type: 'IMAGE' | 'VIDEO' | 'AUDIO'
  dateType: DateType
  responder: Optional<{ id: number; fullName: string }>
}>
