import { provide, ref } from 'vue'
import type { ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { I18n } from '@/_core/i18n/i18n'
import { translate } from '@/_core/i18n/translate'
import { announce, listen } from '@/_core/kernel/events'
import { createLifetime, useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { guardResult } from '@/_core/navigation/guard-result'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { Programs } from '@/_core/programs/programs'
import { PROGRAM_STATUSES, PROGRAMS_CONSTANTS } from '@/_core/programs/programs-constants'
import { currentSession } from '@/_core/session/session-lifetime'
import { AppScroll } from '@/_core/ui/app-scroll'
import { AppToast } from '@/_core/ui/app-toast'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { Popup } from '@/_core/ui/popup'
import { UI } from '@/_core/ui/ui'
import { submitKey } from './chain/submit'
import { useShownChain } from './chain/use-shown-chain'
import { isMatrix } from './engine/chain-types'
import { findChain } from './engine/find'
import { createRun, type Outcome } from './engine/run'
import { saveChain, saveChains } from './engine/save'
import { createCompletionMessage } from './programs.run.completion-message'
import { useLeaveConfirmation } from './programs.run.leave-confirmation'

/** How long the spinner is shown before the next question and before a previous one, in ms. */
const delayBeforeNext = 100
const delayBeforePrevious = 300

const warning = '<i class="fa fa-exclamation-triangle popup-icon"></i><br>'

/** Shows the questions of a programme one after the other. */
export function ProgramsRunController() {
  const lifetime = createLifetime(useLifetime(), currentSession())
  const run = createRun(guardResult<RunningProgram>('program'), lifetime)
  const { program } = run
  const shown = useShownChain(program)
  const leaveConfirmation = useLeaveConfirmation(shown.isUnsaved)
  const completionMessage = createCompletionMessage(program)
  const isLoading = ref(false)
  const isStuck = ref(false)
  let isBusy = false

  useScreenTitle(() => program.project.title || translate('PROGRAMS.RUN.TITLE'))

  /**
   * Wraps an action, such as saving an answer, so that it is ignored while another one is running. The
   * loading overlay can't prevent double taps, because the timer of an earlier action may hide it too soon.
   */
  const exclusive =
    <Input extends unknown[]>(action: (...input: Input) => Promise<unknown>) =>
    async (...input: Input) => {
      if (isBusy) return
      isBusy = true
      try {
        await action(...input)
      } finally {
        isBusy = isLoading.value = false
      }
    }

  async function showOutcome(outcome: Outcome) {
    if (lifetime.isOver) return
    if (outcome.is === 'failed') return FeedbackNotifications().error(failureText())
    if (outcome.is === 'closed') return close()

    isStuck.value = outcome.is === 'stuck'
    if (outcome.is === 'question') return show(outcome.chain, delayBeforeNext)
    shown.clear()
    if (outcome.is === 'completed') complete()
  }

  async function show(chain: ProgramChain, delay: number) {
    isLoading.value = true
    AppScroll().scrollTop()
    await pause(delay)
    shown.show(chain)
  }

  function complete() {
    void AppToast().show(translate(completionMessage.get()))
    announce(PROGRAMS_CONSTANTS.programCompleted)
    leaveConfirmation.finish()
  }

  function close() {
    const title = translate('PROGRAMS.RUN.POPUP_ALERT.PROJECT_CAN_NOT_BE_UPDATED')
    void Popup()
      .alert(warning + title)
      .then(() => lifetime.isOver || leaveConfirmation.finish())
  }

  const getNext = exclusive(
    UI().loading(async () => {
      isLoading.value = true
      await showOutcome(await run.goOn())
    }),
  )

  const submit = UI().loading(async (value: unknown) => {
    const chain = shown.chain.value!
    function send() {
      // Record the answer only now, when it is about to be sent. Before that, the service may still report
      // that the programme had ended with the previous answer.
      completionMessage.recordAnswer(chain, value)
      return isMatrix(chain) ? saveChains(program, chain) : saveChain(program, chain, value)
    }
    await showOutcome(await run.answer(chain, send))
  })
  provide(submitKey, exclusive(submit))

  listen(
    PROGRAMS_CONSTANTS.programPrevChainEvent,
    exclusive((id: string) => show(findChain(program, id)!, delayBeforePrevious)),
  )

  listen(
    PROGRAMS_CONSTANTS.programChangeLanguageEvent,
    exclusive(async (tag: string) => {
      isLoading.value = true
      AppScroll().scrollTop()
      void I18n().setLanguage(tag)
      const other = await Programs().get(program.token, tag).catch(reportUnexpected)
      if (!other) return showOutcome({ is: 'failed' })
      if (other.status === PROGRAM_STATUSES.finished) return showOutcome({ is: 'completed' })
      run.replace(other)
      shown.showAgain()
    }),
  )

  void getNext()

  return { program, chain: shown.chain, showing: shown.count, isLoading, isStuck, getNext }
}
