import { computed, watch } from 'vue'
import type { SurveyAnswer, SurveyQuestion, SurveyStep } from '@/_core/data/records/open-step'
import { useDraft } from '@/_core/drafts/use-draft'
import { type Field, useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import { type Id, isSameId } from '@/_core/kernel/ids'
import { scope } from '@/_core/kernel/scope'
import { leadsHub } from '@/_core/session/leads-hub'
import { userService } from '@/_core/session/session-lifetime'
import { Classroom } from './classroom'
import { toReply } from './survey-reply'

/** A text, or the id of the chosen option. */
type Entry = Id

/**
 * The replies that are being sent, by draft name. A learner who leaves the survey and returns finds the
 * request here.
 */
const OnTheirWay = userService('SurveysOnTheirWay', () => new Map<string, Promise<void>>())

/** Creates the form of a survey, with a field for each question. */
export function CourseClassroomTypeSurveyController(step: SurveyStep) {
  const course = Classroom().course!
  const draftName = `survey-${course.id}-${step.id}`
  const { draft: unsavedAnswers, drop } = useDraft<Record<Id, Entry>>(draftName, {})

  const entryOf = (question: SurveyQuestion) =>
    step.answers ? readAnswer(step.answers, question) : readUnsaved(unsavedAnswers.value, question)

  const questions = (step.questions ?? []).map((question) => ({
    question,
    field: useField<Entry>(entryOf(question), { required: isRequired(question) }),
  }))
  const entries = () =>
    questions
      .map(({ question, field }) => [question.id, field.entry] as const)
      .filter(([, entry]) => entry !== '')
  if (step.answers) drop()
  else watch(entries, (entries) => (unsavedAnswers.value = Object.fromEntries(entries)))
  // The draft may become available only when the user is known.
  watch(
    () => scope.user?.id,
    () => {
      for (const { question, field } of questions) {
        if (!field.isEdited) field.entry = entryOf(question)
      }
    },
  )

  const fields: Record<string, Field<Entry>> = {}
  for (const { question, field } of questions) fields[question.id] = field
  const onTheirWay = OnTheirWay()
  const form = useForm(fields, async (entries) => {
    const reply = questions.map(({ question }) => toReply(question, entries[question.id]))
    const sending = onTheirWay.get(draftName) ?? Classroom().replySurvey(reply, course.id, step.id)
    onTheirWay.set(draftName, sending)
    await sending.finally(() => onTheirWay.delete(draftName))
    drop()
  })
  // If the reply is still being sent, submit again to wait for it. The first form reports a failure.
  if (onTheirWay.has(draftName)) form.submit().catch(() => undefined)

  const isLeader = computed(() => leadsHub(scope))
  return { questions, form, isLeader, isClosed: computed(() => isLeader.value || !!step.answers) }
}

/** A choice is always required, unless it has no options. */
const isRequired = ({ type, mandatory, answers }: SurveyQuestion) =>
  Boolean(type === 'MULTIPLE_CHOICE' ? answers?.length : mandatory)

function readAnswer(answers: SurveyAnswer[], { id }: SurveyQuestion) {
  const stored = answers.find(({ questionId }) => isSameId(questionId, id))
  return stored?.answerId ?? stored?.answer ?? ''
}

/** Returns the answer from the draft. Ignores an option that the survey no longer has. */
function readUnsaved(unsavedAnswers: Record<Id, Entry>, { id, type, answers }: SurveyQuestion) {
  const entry = unsavedAnswers[id] ?? ''
  return type === 'OPENTEXT' || answers?.some((answer) => answer.id === entry) ? entry : ''
}
