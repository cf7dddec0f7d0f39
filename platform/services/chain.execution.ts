import type { ProgramLog } from '../../app/_core/data/records/program.ts'
import type { ExecutionRecord } from '../records/programs/executions.ts'
import type { ChainRecord, ProjectRecord, Values } from '../records/programs/project.ts'
import { refuse } from '../rules/refuse.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/**
 * Returns the execution (one person's run through a care programme) that the URL names. Responds with a 404
 * if it belongs to somebody else.
 */
export function executionOf(c: Context): ExecutionRecord {
  const { id } = signedIn(c)
  const found = c.env.records.executions.find(({ token }) => token === c.req.param('token'))
  return found?.personId === id ? found : refuse(404, 'EXECUTION_NOT_FOUND')
}

export const projectOf = (c: Context, { projectSlug }: ExecutionRecord) =>
  c.env.records.projects.find(({ slug }) => slug === projectSlug)!

export const isPending = ({ metadata }: ExecutionRecord) => Boolean(metadata.group)

/**
 * Finds a chain (a question, text or score) of a care programme by its id. Each row of a matrix question is a
 * chain of its own.
 */
export const findChain = ({ nodeDataArray }: ProjectRecord, id: unknown): ChainRecord | undefined =>
  nodeDataArray.flatMap((chain) => [chain, ...(chain.chains ?? [])]).find((one) => one.id === id)

export const valuesOf = (log: ProgramLog[]): Values =>
  Object.fromEntries(log.flatMap(({ results }) => results!).map((one) => [one.name, one.value]))

/**
 * Returns a person's run through a care programme as the service sends it. With `hasQuestions`, it includes
 * the questions, which the app needs only on the screen where the user answers them.
 */
export function showExecution(
  c: Context,
  execution: ExecutionRecord,
  { hasQuestions = false } = {},
) {
  const { token, status, metadata, visibleIn, updatedAt } = execution
  const whole = projectOf(c, execution)
  const { slug, title, description, icon } = whole
  const internalFields = { dutch: undefined, isLoggedByApp: undefined, unlocks: undefined }
  return {
    token,
    status,
    metadata: { ...metadata, program_name: title },
    visibleIn,
    updatedAt,
    project: hasQuestions
      ? { ...whole, ...internalFields, languages: 'en' }
      : { slug, title, description, icon },
  }
}

/**
 * Adds the ids of the care programme and of the question to each result in a stored answer, as the real
 * service does.
 */
export function withChainIds(c: Context, log: ProgramLog): ProgramLog {
  const [projectId, chainId] = log.to.split('::')
  const noValue = c.env.platform.logBehaviour.noValue === 'null' ? { value: null } : {}
  const results = log.results!.map((result) => ({ ...noValue, ...result, projectId, chainId }))
  return { ...log, results }
}
