import { createMiddleware } from 'hono/factory'
import type { ExecutionRecord } from '../records/programs/executions.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, type Env, service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'
import {
  executionOf,
  isPending,
  showExecution,
  projectOf,
  withChainIds,
} from './chain.execution.ts'
import { logs } from './chain.logs.ts'
import { resultsOf } from './chain.results.ts'

const appHeaders = ['X-Orvn-App-Version', 'X-Orvn-App-Name', 'X-Orvn-App-Platform']

/** Refuses requests to the service for care programmes that lack the headers that identify the app. */
const app = createMiddleware<Env>(async (c, next) => {
  const missing = appHeaders.find((name) => !c.req.header(name))
  if (missing) refuse(400, 'APP_HEADER_MISSING', missing)
  await next()
})

export const chain = service(session, app).route('/', logs)

/**
 * Returns the user's care programmes. If the request names a tenant, returns only the programmes of this
 * tenant.
 */
function ownOf(c: Context) {
  const { id } = signedIn(c)
  const asked = c.req.query('tenant')
  return c.env.records.executions.filter(
    ({ personId, tenant }) => personId === id && tenant === (asked ?? tenant),
  )
}

const awaitsAnswers = ({ metadata }: ExecutionRecord) =>
  /^(POLICY|INIT|UPDATED)$/.test(metadata.group ?? '')

chain.get('/executions-pending', (c) => {
  const pending = ownOf(c).filter(isPending)
  return c.json(pending.map((execution) => showExecution(c, execution)))
})

chain.get('/executions-pending-count', (c) =>
  c.json({ count: ownOf(c).filter(awaitsAnswers).length }),
)

chain.get('/executions-completed', (c) => {
  const completed = ownOf(c)
    .filter((execution) => !isPending(execution))
    .sort((one, other) => other.visibleIn.localeCompare(one.visibleIn))
    .map((execution) => showExecution(c, execution))
  return paged(c, completed, 'visibleIn: DESC')
})

chain.get('/executions-completed/:token', (c) => {
  const execution = executionOf(c)
  if (isPending(execution)) refuse(404, 'EXECUTION_NOT_FOUND')
  return c.json({ ...showExecution(c, execution), results: resultsOf(c, execution) })
})

chain.get('/executions/:token', (c) => {
  const execution = executionOf(c)
  if (execution.restartsOnOpen) Object.assign(execution, { log: [], restartsOnOpen: false })

  const sent = showExecution(c, execution, { hasQuestions: true })
  const { dutch } = projectOf(c, execution)
  const log = execution.log.map((one) => withChainIds(c, one))
  if (!dutch || !c.req.header('Accept-Language')?.startsWith('nl')) return c.json({ ...sent, log })

  const inDutch = (_: string, text: unknown) => (typeof text === 'string' && dutch[text]) || text
  const project = { ...JSON.parse(JSON.stringify(sent.project, inDutch)), languages: 'nl' }
  return c.json({ ...sent, project, log })
})
