import { computed, inject, type InjectionKey, reactive, toRefs } from 'vue'
import { isOpen } from '@/_core/data/exam-status'
import type { StepUnlockRule } from '@/_core/data/records/exam'
import type { ExamStep } from '@/_core/data/records/open-step'
import { HttpFailure } from '@/_core/http/request'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import type { Course } from '@/_core/tenant/course'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications'
import { type Answer, isAnswered, summary } from './answers'
import { chooseRun, type ExamRun, isWaiting } from './attempts'
import { createExamDialogs } from './dialogs'
import { useExamDrafts } from './drafts'
import { watchEvaluation } from './evaluation'
import { type FootControl, isDisabled, type Phase } from './phases'
import { readExam } from './read-exam'
import { examRequests } from './requests'
import { folderOf, uploadTo } from './upload'

/** Whoever taps "Next question" once too often must not end the exam with it. In milliseconds. */
const beforeEnd = 700

/** Leads a learner through the exam of a step, for as long as its widget is there. */
export function ModuleExam(course: Course, step: ExamStep) {
  const life = useLifetime()
  const requests = examRequests(course.id, step.id)
  const dialogs = createExamDialogs()
  /** They can look at the exam, but nothing that they do is sent. */
  const hasAdministrativeLevels = course.administrator || course.evaluator

  const state = reactive({
    phase: 'START' as Phase,
    runs: [] as ExamRun[],
    rules: [] as StepUnlockRule[],
    /** The one on the screen. */
    answer: undefined as Answer | undefined,
    isLoading: false,
  })
  const run = computed(() => chooseRun(state.runs))
  useExamDrafts(() => (hasAdministrativeLevels ? undefined : run.value))

  /** One thing at a time. What fails changes nothing, and the learner hears of it. */
  async function work(action: () => Promise<void>) {
    if (state.isLoading) return
    state.isLoading = true
    try {
      await action()
    } catch (failure) {
      if (!(failure instanceof HttpFailure)) throw failure
      // Without an attempt to show, the widget says so itself.
      if (!life.isOver && run.value) FeedbackNotifications().error('FEEDBACK_REQUEST_ERROR')
    } finally {
      state.isLoading = false
    }
  }

  const start = () =>
    work(async () => {
      Object.assign(state, await readExam(step, requests, !hasAdministrativeLevels))
      showStart()
      if (run.value && isWaiting(run.value.examInstance.status)) waitForScore(run.value)
    })

  const waitForScore = ({ examInstance }: ExamRun) =>
    void watchEvaluation(() => requests.readAttempt(examInstance.id), dialogs.whenClosed, life)

  function show(phase: Phase, answer?: Answer) {
    state.phase = phase
    state.answer = answer
  }
  const showStart = () =>
    show(run.value?.examInstance.status === 'IN_PROGRESS' ? 'CONTINUE' : 'START')

  function showNext() {
    const next = run.value?.answers.find((answer) => !isAnswered(answer))
    show(next ? 'EXECUTION' : 'RESUME', next)
  }

  async function save(answer: Answer) {
    const entry = summary(answer)
    if (!hasAdministrativeLevels) await requests.save(answer)
    answer.saved = entry
  }

  async function submit(run: ExamRun) {
    const { examInstance } = run
    await requests.submit().catch(async (failure) => {
      // Only the answer may have been lost: then the exam has arrived.
      const { status } = await requests.readAttempt(examInstance.id)
      if (isOpen(status)) throw failure
    })
    examInstance.status = 'WAIT_EVALUATION'
    step.canProceed = true
    waitForScore(run)
  }

  const controls: Record<FootControl, () => unknown> = {
    START_EXAM: showNext,
    CONTINUE_EXAM: showNext,
    CANCEL: showStart,
    NEXT_QUESTION: () =>
      work(async () => {
        await save(state.answer!)
        showNext()
        if (state.phase === 'RESUME') await pause(beforeEnd)
      }),
    END_EXAM: () =>
      work(async () => {
        if (!hasAdministrativeLevels) await submit(run.value!)
        show('END')
      }),
  }
  const disabled = (control: FootControl) =>
    state.isLoading || isDisabled(control, run.value?.answers ?? [], state.answer)

  void start()

  return reactive({
    ...toRefs(state),
    run,
    step,
    hasAdministrativeLevels,
    start,
    show,
    disabled,
    /** By its button or by the keyboard. */
    navigate: (control: FootControl) => void (disabled(control) || controls[control]()),
    ...dialogs,

    upload(answer: Answer, file: File) {
      const { title = '' } = answer.question.content
      const folder = folderOf(scope.hub!.slug, course.slug, step.content.title, title)
      return uploadTo(answer, file, folder, life)
    },
    removeFile: (answer: Answer, id: number) =>
      work(async () => {
        if (answer.saved !== undefined && !hasAdministrativeLevels) await requests.remove(answer)
        answer.saved = undefined
        answer.ids = answer.ids.filter((one) => one !== id)
      }),
  })
}

export type ModuleExam = ReturnType<typeof ModuleExam>

/** The exam around a view. */
export const examKey: InjectionKey<ModuleExam> = Symbol('the exam')
export const useExam = () => inject(examKey)!
