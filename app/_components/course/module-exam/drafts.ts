import { watch } from 'vue'
import { isOpen } from '@/_core/data/exam-status'
import { Drafts } from '@/_core/drafts/drafts'
import { scope } from '@/_core/kernel/scope'
import { type Answer, type Entry, comparableText } from './answers'
import type { ExamRun } from './attempts'

interface AnswerDraft extends Entry {
  /**
   * The answers that the service had stored, or may have stored, when this draft was written. A draft does
   * not replace any other stored answer.
   */
  over?: string[]
}

/** The drafts of an attempt's answers, by the id of the question. */
type ExamDraft = Record<number, AnswerDraft>

const draftName = ({ examInstance }: ExamRun) => `exam-${examInstance.id}`

/**
 * Restores the answers that did not reach the service from their drafts, except where the service has stored
 * a newer answer since.
 */
export function restoreDrafts(run: ExamRun) {
  const draft = Drafts().read(draftName(run)) as ExamDraft | undefined
  for (const answer of run.answers) {
    const { over: knownVersions, ...entry } = draft?.[answer.question.id] ?? {}
    // A stored answer that the draft does not know was sent later from another device, so keep it.
    const isNewer = answer.saved && knownVersions && !knownVersions.includes(answer.saved)
    if (!isNewer) Object.assign(answer, entry, { unconfirmedVersions: knownVersions })
  }
}

/** Keeps the answers of the open attempt as drafts until the service has stored them. */
export function useExamDrafts(shownRun: () => ExamRun | undefined) {
  function openRun() {
    const run = shownRun()
    return run && isOpen(run.examInstance.status) ? run : undefined
  }
  // Restore the drafts again once the user's profile has loaded, because those from before the last sign-in
  // cannot be read earlier.
  watch(
    () => scope.user?.id,
    () => {
      const run = openRun()
      if (run) restoreDrafts({ ...run, answers: run.answers.filter((one) => !needsDraft(one)) })
    },
  )
  watch(
    () => {
      const run = openRun()
      return run && { name: draftName(run), draft: draftOf(run) }
    },
    (current) => {
      if (!current) return
      const { name, draft } = current
      if (Object.keys(draft).length > 0) Drafts().keep(name, draft)
      else Drafts().drop(name)
    },
  )
}

/**
 * Whether an answer needs a draft. This includes an answer that was changed back to the stored one, if the
 * service may have stored the change.
 */
const needsDraft = (answer: Answer) =>
  comparableText(answer) !== (answer.saved ?? '') ||
  (answer.isSaveUncertain && answer.unconfirmedVersions)

const draftOf = ({ answers }: ExamRun): ExamDraft =>
  Object.fromEntries(
    answers.filter(needsDraft).map(({ question, text, ids, saved, unconfirmedVersions = [] }) => {
      const over = [saved, ...unconfirmedVersions].filter((one) => one !== undefined)
      return [question.id, { text, ids: [...ids], over }]
    }),
  )
