import type { ProgramLog } from '../../app/_core/data/records/program.ts'
import type { Fields } from '../../app/_core/kernel/fields.ts'
import type { ExecutionRecord } from '../records/programs/executions.ts'
import type { ChainRecord } from '../records/programs/project.ts'
import { recordBody, recordsBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { executionOf, findChain, projectOf, withChainIds } from './chain.execution.ts'
import { isLoggedByService, updateExecution, putLog } from './chain.log-behaviour.ts'

export const logs = service()

const path = '/executions/:token/logs'

const isText = (value: unknown) => typeof value === 'string'
const isChoice = (value: unknown, { values }: ChainRecord) =>
  values!.some((choice) => choice.value === value)

/**
 * Checks the value of an answer in a care programme, by the type of the question. Types that are not listed
 * accept any value.
 */
const acceptsValue: Record<string, (value: unknown, chain: ChainRecord) => boolean> = {
  text: isText,
  openText: isText,
  number: Number.isFinite,
  eqvas: Number.isInteger,
  media: Number.isInteger,
  policy: (value) => typeof value === 'boolean',
  date: (value) => isText(value) && /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d$/.test(value),
  radio: isChoice,
  checkbox: (value, chain) => Array.isArray(value) && value.every((one) => isChoice(one, chain)),
}

function openExecution(c: Context) {
  const execution = executionOf(c)
  return execution.status > 2 ? refuse(405, 'PROJECT_CAN_NOT_BE_UPDATED') : execution
}

function checkLog(c: Context, execution: ExecutionRecord, { to, at, results }: Fields): ProgramLog {
  const project = projectOf(c, execution)
  const chain = findChain(project, to) ?? refuse(400, 'CHAIN_NOT_FOUND')
  if (isLoggedByService(project, chain)) refuse(400, 'CHAIN_OF_THE_SERVICE')
  if (!isText(at) || !/^\d{4}-.+\.\d{3}Z$/.test(at)) refuse(400, 'WRONG_MOMENT')
  if (!Array.isArray(results) || results.length !== (chain.variable ? 1 : 0)) {
    refuse(400, 'WRONG_RESULTS')
  }
  for (const { name, value } of results) {
    if (name !== chain.variable!.name) refuse(400, 'WRONG_VARIABLE')
    if (acceptsValue[chain.type]?.(value, chain) === false) refuse(400, 'WRONG_VALUE')
  }
  return { to: chain.id, at, results }
}

const isLogged = ({ log }: ExecutionRecord, { to }: ProgramLog) => log.some((one) => one.to === to)

function store(c: Context, execution: ExecutionRecord, given: ProgramLog[]) {
  for (const log of given) putLog(c, execution, log)
  updateExecution(c, execution)
  return c.body(null, 204)
}

logs.get(path, (c) => {
  const { status, log } = executionOf(c)
  return status === 3
    ? refuse(410, 'EXECUTION_FINISHED')
    : c.json(log.map((one) => withChainIds(c, one)))
})

logs.post(path, async (c) => {
  const execution = openExecution(c)
  const log = checkLog(c, execution, await recordBody(c))
  if (isLogged(execution, log)) refuse(409, 'ALREADY_LOGGED')
  return store(c, execution, [log])
})

logs.put(`${path}/:chain`, async (c) => {
  const execution = openExecution(c)
  const log = checkLog(c, execution, await recordBody(c))
  if (log.to !== c.req.param('chain') || !isLogged(execution, log)) refuse(404, 'LOG_NOT_FOUND')
  return store(c, execution, [log])
})

logs.patch(`${path}-batch`, async (c) => {
  const execution = openExecution(c)
  const given = (await recordsBody(c)).map((log) => checkLog(c, execution, log))
  const matrix = findChain(projectOf(c, execution), given[0]?.to)
  const ids = matrix?.chains && [matrix, ...matrix.chains].map(({ id }) => id)
  if (ids?.join() !== given.map(({ to }) => to).join()) refuse(400, 'NOT_A_WHOLE_MATRIX')
  return store(c, execution, given)
})
