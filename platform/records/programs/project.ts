import type {
  AnswerValue,
  ChainChoice,
  ProgramChain,
  ProgramProject,
} from '../../../app/_core/data/records/program.ts'

/** The answers and computed values of a care programme so far, by the name of their variable. */
export type Values = Record<string, AnswerValue | undefined>

/**
 * A chain (a question, text or score of a care programme) as the platform stores it. The app evaluates the
 * expressions in it, and the platform calls the functions beside them. A test notices when the results
 * differ. The functions are not part of the JSON that the app gets.
 */
export type ChainRecord = ProgramChain & {
  /** Returns the value of a score, or the text of a chain that only shows a text. */
  compute?(values: Values): AnswerValue
  /** Returns the key of the next chain, if it depends on earlier answers. */
  branch?(values: Values): string
}

export interface ProjectRecord extends ProgramProject {
  slug: string
  title: string
  startChainId: string
  nodeDataArray: ChainRecord[]
  /** The Dutch translations of the programme's texts, by English text. */
  dutch?: Record<string, string>
  /**
   * Whether the app must store the results of chains that the user does not see, such as scores. By default,
   * the service does this itself.
   */
  isLoggedByApp?: boolean
  /** The course step that is unlocked when somebody completes the programme. */
  unlocks?: { courseSlug: string; stepId: number }
}

/**
 * The definition of a chain (a question, text or score of a care programme). Its key is also the name of the
 * variable for the answer.
 */
export type Draft = Omit<ChainRecord, 'id' | 'chains'> & { key: string; rows?: Draft[] }

const withoutValue = /^(start|output|conditional|matrix-|profile-)|callback$/

function chainOf(slug: string, { key, rows, options, ...chain }: Draft): ChainRecord {
  return {
    ...(!withoutValue.test(chain.type) && { variable: { name: key } }),
    ...chain,
    id: `${slug}::${key}`,
    ...(rows && { chains: rows.map((row) => chainOf(slug, row)) }),
    ...(options && { options: options.map((one) => ({ ...one, toId: `${slug}::${one.toId}` })) }),
  }
}

/**
 * Creates a care programme from a list of chains (questions, texts and scores). Each chain leads to the next
 * one in the list, and its key is the name of its variable, unless it names another one itself.
 */
export function project(
  about: Omit<ProjectRecord, 'startChainId' | 'nodeDataArray'>,
  drafts: Draft[],
): ProjectRecord {
  const nodeDataArray = drafts.map((draft, position) => {
    const next = draft.toId ?? drafts[position + 1]?.key
    const toId = next ? `${about.slug}::${next}` : ''
    return { ...chainOf(about.slug, draft), toId: draft.options ? null : toId }
  })
  return { availableLanguages: ['en'], ...about, startChainId: nodeDataArray[0]!.id, nodeDataArray }
}

/**
 * Creates the choices of a question that is scored: the first choice has the value 0, the second one 1, and
 * so on.
 */
export const points = (...labels: string[]): ChainChoice[] =>
  labels.map((label, value) => ({ value, label }))

export const choices = (labels: Record<string, string>): ChainChoice[] =>
  Object.entries(labels).map(([value, label]) => ({ value, label }))
