import type {
  ChainRow,
  ProgramExecution,
  ProgramLog,
  RunningProgram,
} from '../../app/_core/data/records/program.ts'
import { required, type AnyShape, type Shape } from './shape.ts'

const log: Shape<ProgramLog> = { to: true }
const row: Shape<ChainRow> = { id: true, type: true, values: { value: true } }
const execution: Shape<ProgramExecution> = { token: true, log }
const running = {
  ...execution,
  project: required({ startChainId: true, nodeDataArray: required({ ...row, chains: row }) }),
} satisfies Shape<RunningProgram>

/**
 * The required fields of the responses about care programmes, by URL. If `platform.responseMode` is 'sparse',
 * the platform removes all other fields.
 */
export const programShapes = {
  '/chain/v2/executions-pending-count': {},
  '/chain/v2/executions-pending': execution,
  '/chain/v2/executions-completed/:token?': execution,
  '/chain/v2/executions/:token': running as AnyShape,
  '/chain/v2/executions/:token/logs': log,
  '/follow/v2/invite-code': 'whole',
} as const
