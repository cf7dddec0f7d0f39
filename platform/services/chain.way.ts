import type { ProgramLog } from '../../app/_core/data/records/program.ts'
import type { ExecutionRecord } from '../records/programs/executions.ts'
import type { ChainRecord, ProjectRecord, Values } from '../records/programs/project.ts'
import type { Context } from '../rules/service.ts'
import { projectOf, valuesOf } from './chain.execution.ts'

const alwaysOwn = ['pulsaro-callback', 'profile-callback']
const usuallyOwn = ['arithmetic', 'hidden', 'callback', 'profile-request']

/** Whether the service logs the chain itself. */
export const isOwn = ({ leavesToDevice }: ProjectRecord, { type }: ChainRecord) =>
  alwaysOwn.includes(type) || (!leavesToDevice && usuallyOwn.includes(type))

const ownLog = ({ id, variable, compute }: ChainRecord, values: Values): ProgramLog => ({
  to: id,
  at: new Date().toISOString(),
  results: variable ? [{ name: variable.name, value: compute!(values) }] : [],
})

/** The logs from the start up to the first chain that waits for the device, with its own made anew. */
function walk(project: ProjectRecord, given: ProgramLog[]) {
  const log: ProgramLog[] = []
  const values: Values = {}
  const chainOf = (id: unknown) => project.nodeDataArray.find((chain) => chain.id === id)

  for (let chain = chainOf(project.startChainId); chain;) {
    const ids = [chain, ...(chain.chains ?? [])].map(({ id }) => id)
    const logs = isOwn(project, chain)
      ? [ownLog(chain, values)]
      : given.filter(({ to }) => ids.includes(to))
    if (logs.length === 0) return { log, hasEnded: false }
    log.push(...logs)
    Object.assign(values, valuesOf(logs))
    chain = chainOf(chain.branch ? `${project.slug}::${chain.branch(values)}` : chain.toId)
  }
  return { log, hasEnded: true }
}

/** What the service does after each save. */
export function moveOn(c: Context, execution: ExecutionRecord) {
  const project = projectOf(c, execution)
  const { log, hasEnded } = walk(project, execution.log)
  const { metadata } = execution
  Object.assign(execution, { log, status: 2, updatedAt: new Date().toISOString() })
  if (metadata.group === 'INIT') metadata.group = 'UPDATED'
  if (!hasEnded) return

  if (metadata.group?.startsWith('POLICY')) {
    metadata.group = valuesOf(log).agrees ? 'POLICY_ACCEPTED' : 'POLICY_NOT_ACCEPTED'
    execution.isDecided = true
  } else {
    metadata.group = null
    execution.status = 3
    if (project.unlocks) unlock(c, execution.personId, project.unlocks)
  }
}

function unlock(
  c: Context,
  personId: number,
  { courseSlug, stepId }: ProjectRecord['unlocks'] & {},
) {
  const { progress } = c.env.records
  const known = progress.find((one) => one.personId === personId && one.courseSlug === courseSlug)
  if (known) known.unlocked.push(stepId)
  else progress.push({ personId, courseSlug, read: [], unlocked: [stepId] })
}
