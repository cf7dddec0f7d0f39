import { onScopeDispose } from 'vue'
import type { ProgramExecution } from '@/_core/data/records/program'
import { AppPlatform } from '@/_core/device/app-platform'
import { translate } from '@/_core/i18n/translate'
import { AppHistory } from '@/_core/navigation/app-history'
import { guardResult } from '@/_core/navigation/guard-result'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { PROGRAMS_CONSTANTS } from '@/_core/programs/programs-constants'

export function ProgramsShowController() {
  const program = guardResult<ProgramExecution>('program')
  useScreenTitle(
    () =>
      program.metadata?.program_name || program.project?.title || translate('PROGRAMS.RUN.TITLE'),
  )

  const filter = PROGRAMS_CONSTANTS.filters.answered
  const goBack = () => void AppHistory().goBack(-1, 'app.programs.list', { filter })
  onScopeDispose(AppPlatform().registerBackButtonAction(goBack, 101))

  return { program, goBack }
}
