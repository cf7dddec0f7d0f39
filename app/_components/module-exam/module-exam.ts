import { computed, inject, type InjectionKey, reactive, toRefs } from 'vue'
import { OC_CO_Step } from '@/_core/data/cavora-v1'
import type { ExamInstance, StepUnlockRule } from '@/_core/data/records/exam'
import type { ExamStep } from '@/_core/data/records/open-step'
import { HttpFailure } from '@/_core/http/request'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { fetchLater } from '@/_core/navigation/fetch-later'
import { type LoadView, router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications'
import { ModalService } from '@/_core/ui/modal-service'
import { addSaved, type Answer, createAnswers, isAnswered, summary } from './answers'
import { chooseRun, type ExamRun, isOpen, isWaiting } from './attempts'
import { restoreDrafts, useExamDrafts } from './drafts'
import { type FootControl, isDisabled, type Phase } from './phases'
import { examRequests } from './requests'
import { folderOf, uploadTo } from './upload'

/** All in milliseconds. */
const betweenPolls = 10_000
const beforeReload = 4000
/** Whoever taps "Next question" once too often must not end the exam with it. */
const beforeEnd = 700

const loadReview = () => import('./mex-review.vue')
const loadFeedback = () => import('./mex-feedback.vue')
fetchLater(loadReview)
fetchLater(loadFeedback)

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/** Leads a learner through the exam of a step, for as long as its widget is there. */
export function ModuleExam(course: Course, step: ExamStep) {
  const life = useLifetime()
  const requests = examRequests(course.id, step.id)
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
      if (!life.isOver) FeedbackNotifications().error('FEEDBACK_REQUEST_ERROR')
    } finally {
      state.isLoading = false
    }
  }

  async function readRun(attempt: Pick<ExamInstance, 'id' | 'status'>) {
    const examInstance: ExamInstance = await requests.readAttempt(attempt.id).catch((failure) => {
      if (hasAdministrativeLevels) return attempt
      throw failure
    })
    const { questions, submissions, status } = examInstance
    const run: ExamRun = { examInstance, answers: createAnswers(step) }
    addSaved(run.answers, questions?.length ? questions : submissions)
    if (isOpen(status)) restoreDrafts(run)
    return run
  }

  const start = () =>
    work(async () => {
      const [rules, runs] = await Promise.all([
        // The exam can be taken without knowing them.
        requests.readRules().catch(() => []),
        Promise.all((step.instancies ?? []).map(readRun)),
      ])
      Object.assign(state, { rules, runs })
      showStart()
      if (run.value && isWaiting(run.value.examInstance.status)) void watchEvaluation()
    })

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

  async function submit({ examInstance }: ExamRun) {
    await requests.submit().catch(async (failure) => {
      // Only the answer may have been lost: then the exam has arrived.
      const { status } = await requests.readAttempt(examInstance.id)
      if (isOpen(status)) throw failure
    })
    examInstance.status = 'WAIT_EVALUATION'
    step.canProceed = true
    void watchEvaluation()
  }

  /** When the score is there, the classroom begins anew, with all that it has opened. */
  async function watchEvaluation() {
    const { id } = run.value!.examInstance
    let isFinished = false
    while (!isFinished) {
      await pause(betweenPolls)
      if (life.isOver) return
      // A phone may be without a network for a while.
      const attempt = await requests.readAttempt(id).catch(() => undefined)
      isFinished = attempt?.status === 'FINISHED'
    }
    if (life.isOver) return
    FeedbackNotifications().success('FEEDBACK_EXAM_EVALUATED')
    await Promise.all([pause(beforeReload), dialog])
    if (life.isOver) return
    OC_CO_Step.ejectAll()
    void router.stateService.reload('app.course.classroom')
  }

  /** Nobody is torn from what they read there. */
  let dialog: Promise<unknown> | undefined
  const openDialog = (view: LoadView) => (run: ExamRun) => {
    dialog = ModalService().open({ view, data: run })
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
    openModalReview: openDialog(loadReview),
    openModalFeedback: openDialog(loadFeedback),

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
