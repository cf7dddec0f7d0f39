import type {
  AnswerValue,
  ChainChoice,
  ProgramChain,
  ProgramProject,
} from '../../../app/_core/data/records/program.ts'

/** What has been answered and computed so far, by variable. */
export type Values = Record<string, AnswerValue | undefined>

/**
 * The service computes with plain functions, and the app with the sentences beside them: where both
 * agree, neither has merely agreed with itself. JSON leaves the functions out.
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
  /** Its texts in Dutch, by the English ones. */
  dutch?: Record<string, string>
  /** The service does not log the hidden, arithmetic, callback and profile-request chains itself. */
  leavesToDevice?: boolean
  /** A step of a course that opens for whoever completes it. */
  unlocks?: { courseSlug: string; stepId: number }
}

/** A chain as an author writes it: by its key, which is also the name of its variable. */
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

/** Each chain leads to the one below it, unless it names another key, or branches. */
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

/** Choices that are worth their position, from 0. */
export const points = (...labels: string[]): ChainChoice[] =>
  labels.map((label, value) => ({ value, label }))

export const choices = (labels: Record<string, string>): ChainChoice[] =>
  Object.entries(labels).map(([value, label]) => ({ value, label }))
