import { computed, shallowRef } from 'vue'
import { isOffered, sections } from '@/_components/frame/sections'
import type { ProgramExecution } from '@/_core/data/records/program'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { isActiveProgram } from '@/_core/programs/program-groups'
import { Programs } from '@/_core/programs/programs'
import { isNotHidden } from '@/_core/tenant/course-rules'
import { appName } from '../app-name'
import type { Tile } from '../dashboard-tile.vue'

const page = (icon: string, label: string, pagePath: string): Tile => ({
  icon,
  label,
  to: 'app.pages',
  params: { pagePath },
})

const pages = [
  page('fa-life-ring', 'SUPPORT INFO', 'support-info'),
  page('fa-download', 'SOFTWARE UPDATE', 'software-update'),
  page('fa-user-tie', 'MY SALES REP', 'my-sales-rep'),
]

const isInformationCodesProgram = (program: ProgramExecution) =>
  isActiveProgram(program) && program.project?.slug === 'belquin-information-codes'

/** The dashboard that was made for one tenant. */
export function DashboardHomeBelquin2Controller() {
  useScreenTitle('DASHBOARD', appName)
  const { library, events, news } = sections

  const informationCodes = shallowRef<ProgramExecution>()
  if (scope.hasPulsaroTenantIntegration && scope.isApproved) {
    Programs()
      .groupedList()
      .then((programs) => (informationCodes.value = programs.find(isInformationCodesProgram)))
      .catch(reportUnexpected)
  }

  return {
    informationCodes,
    courses: computed(() => (scope.isApproved && scope.courses?.filter(isNotHidden)) || []),
    tiles: computed(() => [
      ...pages,
      ...[{ ...library, label: 'GUIDES' }, events, news].filter(isOffered),
    ]),
  }
}
