import { computed, shallowRef } from 'vue'
import type { ProgramExecution } from '@/_core/data/records/program'
import { inBackground } from '@/_core/http/http-queue'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { translate } from '@/_core/i18n/translate'
import { listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { guardResult } from '@/_core/navigation/guard-result'
import { currentScreen, router } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { goToRun } from '@/_core/programs/go-to-run'
import {
  type GroupedProgram,
  isActiveProgram,
  isDecidedPolicy,
} from '@/_core/programs/program-groups'
import { type CompletedPage, Programs } from '@/_core/programs/programs'
import { PROGRAM_STATUSES, PROGRAMS_CONSTANTS } from '@/_core/programs/programs-constants'
import { AppToast } from '@/_core/ui/app-toast'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { UI } from '@/_core/ui/ui'
import { InviteCodeModal } from './invite-code-modal/invite-code-modal'
import { useCompletedList } from './programs.list.completed'

const { filters } = PROGRAMS_CONSTANTS

/**
 * An empty list of programmes is refreshed again and again, until a request fails. The delay before each
 * refresh is this many milliseconds longer than before the last one.
 */
const refreshStep = 5000

export function ProgramsListController() {
  const requestedFilter = currentScreen.value.params.filter
  const filter = Object.values(filters).find((one) => one === requestedFilter) ?? filters.active
  const programs = shallowRef(guardResult<GroupedProgram[]>('programs'))
  const firstPage = guardResult<CompletedPage | undefined>('programsCompleted')
  const programsCompleted = firstPage && useCompletedList(firstPage)
  const lifetime = useLifetime()
  useScreenTitle('PROGRAMS.LIST.TITLE')

  /** Loads the list of programmes. If the request fails, keeps the old list and returns false. */
  async function groupedList() {
    const load = lifetime.renew()
    const found = await Programs().groupedList().catch(reportUnexpected)
    if (found && !load.isOver) programs.value = found
    return Boolean(found)
  }
  const list = UI().loading(groupedList)

  async function listAll() {
    if (programsCompleted) return UI().loadingPromise(programsCompleted.refresh)
    if (!(await list())) FeedbackNotifications().error(failureText())
  }

  /** Refreshes an empty list: a new programme may arrive a moment later, for example after a sign-up. */
  async function checkAndScheduleRefresh() {
    for (let round = 1; !programs.value.some(isActiveProgram); round++) {
      await pause(round * refreshStep)
      if (lifetime.isOver || !(await groupedList())) return
    }
  }

  function goToShow({ status, token }: ProgramExecution) {
    if (status !== PROGRAM_STATUSES.notExecuted) {
      return void router.stateService.go('app.programs.show', { token })
    }
    void AppToast().explain(
      translate('PROGRAMS.ANSWERED.NOT_EXECUTED.TITLE'),
      translate('PROGRAMS.ANSWERED.NOT_EXECUTED.MESSAGE'),
    )
  }

  Programs().subscribe(list)
  listen('changes:missed', () => inBackground(groupedList()))
  void checkAndScheduleRefresh()

  const singleProgram = Programs().getUniqueProgramInitOrUpdated(programs.value)
  if (singleProgram && Programs().isFirstListLoaded) {
    Programs().isFirstListLoaded = false
    void goToRun(singleProgram)
  }

  const filterPrograms = filter === filters.policies ? isDecidedPolicy : isActiveProgram
  return {
    filter,
    programs: computed(() => programs.value.filter(filterPrograms)),
    programsCompleted,
    listAll,
    goToRun,
    goToShow,
    openModalInviteCode: () =>
      InviteCodeModal()
        .open()
        .then(groupedList, () => undefined),
  }
}
