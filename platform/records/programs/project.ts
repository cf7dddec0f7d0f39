import type {
  AnswerValue,
  ChainChoice,
  ProgramChain,
  ProgramProject,
} from '../../../app/_core/data/records/program.ts'

/** The answers and computed values so far, by variable. */
export type Values = Record<string, AnswerValue | undefined>

/**
 * A chain whose results the platform computes with functions. The app evaluates the expressions beside them,
 * so a test notices when the two differ. The functions are not part of the JSON that the app gets.
 */
export type ChainRecord = ProgramChain & {
  /** The value of a computed chain, or the text of an output. */
  compute?(values: Values): AnswerValue
  /** The key of the chain that follows a conditional one. */
  branch?(values: Values): string
}

export interface ProjectRecord extends ProgramProject {
  slug: string
  title: string
  startChainId: string
  nodeDataArray: ChainRecord[]
  /** The Dutch translations of the project's texts, by English text. */
  dutch?: Record<string, string>
  /** Whether the app, not the service, logs the hidden, arithmetic, callback and profile-request chains. */
  leavesToDevice?: boolean
  /** The course step that is unlocked when somebody completes the programme. */
  unlocks?: { courseSlug: string; stepId: number }
}

/** A chain without its id. Its key is also the name of its variable. */
export type Draft = Omit<ChainRecord, 'id' | 'chains'> & { key: string; rows?: Draft[] }

const withoutValue = /^(start|output|conditional|matrix-|profile-)|callback$/

function chainOf(slug: string, { key, rows, options, ...chain }: Draft): ChainRecord {
  return {
    ...chain,
    id: `${slug}::${key}`,
    ...(!withoutValue.test(chain.type) && { variable: { name: key } }),
    ...(rows && { chains: rows.map((row) => chainOf(slug, row)) }),
    ...(options && { options: options.map((one) => ({ ...one, toId: `${slug}::${one.toId}` })) }),
  }
}

/** Creates a project. Each chain leads to the next one, unless it names the key of another or branches. */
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

/** Creates choices whose values are their positions, starting at 0. */
export const points = (...labels: string[]): ChainChoice[] =>
  labels.map((label, value) => ({ value, label }))

export const choices = (labels: Record<string, string>): ChainChoice[] =>
  Object.entries(labels).map(([value, label]) => ({ value, label }))
