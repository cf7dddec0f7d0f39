import type { ProgramExecution, RunningProgram } from '../data/records/program'
import { OrvaneChain, OrvaneChainPagination } from '../data/small-services'
import { emptyIfRefused } from '../http/classify-failure'
import { hasText } from '../http/expectations'
import { formatPagination, type Pagination } from '../http/pagination'
import { announce, listen } from '../kernel/events'
import { isRecord } from '../kernel/fields'
import type { Optional } from '../kernel/optional'
import { service } from '../kernel/service'
import { onSessionEnd } from '../session/session-lifetime'
import { groupPrograms, isOfGroup } from './program-groups'
import { PROGRAM_GROUPS, PROGRAMS_CONSTANTS } from './programs-constants'

export interface CompletedPage {
  data: ProgramExecution[]
  /** The position of this page in the list of completed programmes. The first page has the number 1. */
  pagination: Pagination
}

const canBeRun = (program: unknown) =>
  isRecord(program) &&
  hasText('token')(program) &&
  isRecord(program.project) &&
  hasText('startChainId')(program.project) &&
  Array.isArray(program.project.nodeDataArray)

/**
 * Loads the user's care programmes from the service. The code for answering them is in the folder
 * `app/programs`.
 */
export const Programs = service('Programs', () => {
  /** The tenant whose programmes are requested. Without it, the service lists those of all tenants. */
  let tenant: string | undefined
  onSessionEnd(() => (tenant = undefined))

  const list = () => OrvaneChain().all('executions-pending').getList<ProgramExecution>({ tenant })

  return {
    CONSTANTS: PROGRAMS_CONSTANTS,
    /**
     * Whether the list of programmes may still open one automatically. It does so once, if only one is
     * unfinished.
     */
    isFirstListLoaded: true,

    setTenantToken: (token: string) => void (tenant = token),
    getTenantToken: () => tenant,

    list,
    groupedList: async () => groupPrograms(await list().catch(emptyIfRefused)),

    countList: () =>
      OrvaneChain()
        .one('executions-pending-count')
        .identifiedBy((answer) => isRecord(answer) && Number.isInteger(answer.count ?? 0))
        .get<Optional<{ count: number }>>({ tenant }),

    /** Returns a page of the completed programmes. The first page has the number 1. */
    async listCompleted(page = 1): Promise<CompletedPage> {
      const { data, headers } = await OrvaneChainPagination()
        .all('executions-completed')
        .getList<ProgramExecution>({ page: page - 1, limit: 20, tenant })
      const pagination = formatPagination(headers.get('x-orvn-pagination') ?? '')
      return { data, pagination: { ...pagination, page: (pagination.page ?? page - 1) + 1 } }
    },

    get: (token: string, language?: string) =>
      OrvaneChain()
        .one('executions', token)
        .identifiedBy(canBeRun)
        .get<RunningProgram>(undefined, language ? { 'Accept-Language': language } : undefined),

    getCompleted: (token: string) =>
      OrvaneChain().one('executions-completed', token).get<ProgramExecution>(),

    getUniqueProgramInitOrUpdated(programs: ProgramExecution[]) {
      const groups = [PROGRAM_GROUPS.init, PROGRAM_GROUPS.updated]
      const found = programs.filter((program) => isOfGroup(program, groups))
      return found.length === 1 ? found[0] : undefined
    },

    /**
     * Calls `callback` when the pending programmes may have changed, until the calling component
     * unmounts.
     */
    subscribe: (callback: () => unknown) =>
      listen(PROGRAMS_CONSTANTS.programServiceChange, callback),
    notify: () => announce(PROGRAMS_CONSTANTS.programServiceChange),
  }
})
