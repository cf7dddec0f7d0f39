import type { Optional } from '../../kernel/optional'

export type ChoiceValue = string | number | boolean
/** The value of an answer, in its original type: 0, false, "" and [] are answers, and "5" is not 5. */
export type AnswerValue = ChoiceValue | ChoiceValue[]

/** A care programme as it was assigned to one person. */
export type ProgramExecution = {
  token: string
} & Optional<{
  /** The state of the programme, as one of the numbers in `PROGRAM_STATUSES`. */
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

/**
 * A care programme that the user can answer. Its chains (the questions, texts and scores) are required,
 * because the app would treat a programme without chains as completed.
 */
export type RunningProgram = Omit<ProgramExecution, 'project'> & {
  project: ProgramProject & { startChainId: string; nodeDataArray: ProgramChain[] }
}

export type ProgramMetadata = Optional<{
  /** The group in which the app lists the programme, as one of the values in `PROGRAM_GROUPS`. */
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

/**
 * The values (answers and scores) from earlier runs of a programme: for each variable a list, newest first.
 */
type History = Record<string, unknown[] | undefined>
type EarlierValues = Optional<{ history: History; reference: Record<string, History | undefined> }>

export type ProgramProject = EarlierValues &
  Optional<{
    title: string
    description: string
    /** The file id of the programme's icon. */
    icon: number
    slug: string
    /** The values from earlier runs of the programme, as texts that can be shown to the user. */
    formatted: EarlierValues
    /**
     * The language tag of the programme, such as "en". Despite the field's name, this is always a single
     * language.
     */
    languages: string
    availableLanguages: string[]
    progressBarEnabled: boolean
  }>

/**
 * The fields that a chain (a question, text or score of a care programme) has in common with a row of a
 * matrix question.
 */
export type ChainRow = {
  /** The id of the chain, in the form "projectId::chainId". */
  id: string
  type: string
} & Optional<{
  /** The variable in which the answer is stored. Later questions and scores can use it by this name. */
  variable: Optional<{ name: string }>
  labelText: string
  values: ChainChoice[]
  validation: ChainValidation
}>

export type ProgramChain = ChainRow &
  Optional<{
    /**
     * The id of the chain that follows this one. The field is empty on the last chain, and on chains whose
     * `options` decide what follows.
     */
    toId: string
    options: ChainOption[]
    chains: ChainRow[]
    /** The formula that an arithmetic chain calculates. */
    sentence: string
    /** The expression whose value a hidden chain stores, without showing anything to the user. */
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

/**
 * A possible continuation of a care programme: if the condition in `value` is met, the chain `toId` follows.
 * An option without a condition applies if no other one does.
 */
export type ChainOption = Optional<{ value: string; toId: string }>

export type ChainChoice = { value: ChoiceValue } & Optional<{ label: string }>

export type ChainValidation = Optional<{
  /** The type of file that the user has to upload as an answer. */
  type: 'image' | 'video' | 'audio' | 'file'
  /**
   * The smallest and largest number that the user can enter, or the fewest and most boxes that they can tick.
   */
  minValue: number
  maxValue: number
  minLength: number
  maxLength: number
  minDescription: string
  maxDescription: string
  selectedDescription: string
}>

export type ProgramLog = {
  /** The id of the chain (the question, text or score) that this log belongs to. */
  to: string
} & Optional<{ at: string; results: ProgramLogResult[] }>

export type ProgramLogResult = Optional<{
  name: string
  value: AnswerValue
  /** The two parts of the chain's id, "projectId::chainId". The service adds them to each stored answer. */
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
