import { Rejection, type Transition } from '@uirouter/core'
import { hasCurrentScreen } from '@/_core/navigation/end-screens.run'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { Programs } from '@/_core/programs/programs'
import { AppToast } from '@/_core/ui/app-toast'
import { getNextChain } from './engine/walk'

/** Returns the programme if it has anything left to answer. */
export async function ResolveProgram(change: Transition) {
  const program = await Programs().get(change.params().token)
  if (getNextChain(program)) return program

  void AppToast().explain('Chain completed')
  // Don't open a programme that has nothing left to answer: stay on the current screen. If a link has just
  // opened the app, there is no current screen, so open the list of programmes.
  if (hasCurrentScreen()) throw Rejection.aborted()
  throw { redirectTo: 'app.programs.list' } satisfies StateRejection
}
