import { isOpen } from '@/_core/data/exam-status'
import type { ExamInstance, ListedAttempt } from '@/_core/data/records/exam'
import type { ExamStep } from '@/_core/data/records/open-step'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { addAnswers, normalizeQuestions } from './answers'
import type { ExamRun } from './attempts'
import { restoreDrafts } from './drafts'
import type { ExamRequests } from './requests'
import { hasCondition } from './unlock-rules'

/**
 * Loads the attempts with their answers, and the rules for what a score unlocks. Administrators and
 * evaluators also see the questions of an attempt whose answers cannot be loaded.
 */
export async function readExam(
  step: ExamStep,
  { readAttempt, readRules }: ExamRequests,
  isLearner: boolean,
) {
  async function readRun(attempt: ListedAttempt) {
    const examInstance: ExamInstance = await readAttempt(attempt.id).catch((failure) => {
      if (isLearner) throw failure
      reportUnexpected(failure)
      return { ...attempt, status: attempt.status ?? 'READY' }
    })
    const { questions, submissions, status } = examInstance
    const run: ExamRun = { examInstance, answers: normalizeQuestions(step) }
    addAnswers(run.answers, questions?.length ? questions : (submissions ?? []))
    if (isLearner && isOpen(status)) restoreDrafts(run)
    return run
  }

  const [rules, runs] = await Promise.all([
    // Ignore a failure: the learner can take the exam without seeing the rules.
    readRules().catch(reportUnexpected),
    Promise.all((step.instancies ?? []).map(readRun)),
  ])
  return { rules: rules?.filter(hasCondition) ?? [], runs }
}
