import type { ProgramExecution } from '../data/records/program'
import { translate } from '../i18n/translate'
import { router } from '../navigation/router'
import { Popup } from '../ui/popup'
import { isDecidedPolicy } from './program-groups'

/** Opens a programme. Asks for confirmation if it is a policy that the user has accepted or refused. */
export async function goToRun(program: ProgramExecution) {
  if (isDecidedPolicy(program)) {
    const isConfirmed = await Popup()
      .confirm(translate('PROGRAMS.LIST.CONFIRM_EDIT_POLICY'))
      .catch(() => false)
    if (!isConfirmed) return
  }
  void router.stateService.go('app.programs.run', { token: program.token })
}
