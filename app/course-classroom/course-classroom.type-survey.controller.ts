import { computed, watch } from 'vue'
import type { SurveyAnswer, SurveyQuestion, SurveyStep } from '@/_core/data/records/open-step'
import { useDraft } from '@/_core/drafts/use-draft'
import { type Field, useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import { type Id, isSameId } from '@/_core/kernel/ids'
import { scope } from '@/_core/kernel/scope'
import { isHubStaff } from '@/_core/session/is-hub-staff'
import { sessionService } from '@/_core/session/session-lifetime'
import { Classroom } from './classroom'
import { toReply } from './survey-reply'

/** The learner's answer to a question of a survey: a typed text, or the id of the chosen option. */
type Entry = Id

/**
 * The requests that are sending answers to a survey, by the name of the survey's draft. If a learner leaves
 * the survey and returns meanwhile, the new form waits for the same request.
 */
const PendingReplies = sessionService(
  'PendingSurveyReplies',
  () => new Map<string, Promise<void>>(),
)

/** Creates the form of a survey, with a field for each question. */
export function CourseClassroomTypeSurveyController(step: SurveyStep) {
  const course = Classroom().course!
  const draftName = `survey-${course.id}-${step.id}`
  const { draft: unsavedAnswers, drop } = useDraft<Record<Id, Entry>>(draftName, {})

  const initialEntry = (question: SurveyQuestion) =>
    step.answers ? readAnswer(step.answers, question) : readUnsaved(unsavedAnswers.value, question)

  const questions = (step.questions ?? []).map((question) => ({
    question,
    field: useField<Entry>(initialEntry(question), { required: isRequired(question) }),
  }))
  const entries = () =>
    questions
      .map(({ question, field }) => [question.id, field.entry] as const)
      .filter(([, entry]) => entry !== '')
  if (step.answers) drop()
  else watch(entries, (entries) => (unsavedAnswers.value = Object.fromEntries(entries)))
  // Fill in the draft again when the user becomes known, because drafts are stored for each user. Keep what
  // has been typed.
  watch(
    () => scope.user?.id,
    () => {
      for (const { question, field } of questions) {
        if (!field.isEdited) field.entry = initialEntry(question)
      }
    },
  )

  const fields: Record<string, Field<Entry>> = {}
  for (const { question, field } of questions) fields[question.id] = field
  const pendingReplies = PendingReplies()
  const form = useForm(fields, async (entries) => {
    const reply = questions.map(({ question }) => toReply(question, entries[question.id]))
    const sending =
      pendingReplies.get(draftName) ?? Classroom().replySurvey(reply, course.id, step.id)
    pendingReplies.set(draftName, sending)
    await sending.finally(() => pendingReplies.delete(draftName))
    drop()
  })
  // The learner has left this survey and returned while the answers are still being sent. Submitting the form
  // waits for that request and sends no other. Ignore a failure, which has been shown already.
  if (pendingReplies.has(draftName)) form.submit().catch(() => undefined)

  const isLeader = computed(() => isHubStaff(scope))
  return { questions, form, isLeader, isReadOnly: computed(() => isLeader.value || !!step.answers) }
}

/**
 * Whether a question of a survey must be answered. A multiple-choice question always must, unless it has no
 * options.
 */
const isRequired = ({ type, mandatory, answers }: SurveyQuestion) =>
  Boolean(type === 'MULTIPLE_CHOICE' ? answers?.length : mandatory)

function readAnswer(answers: SurveyAnswer[], { id }: SurveyQuestion) {
  const stored = answers.find(({ questionId }) => isSameId(questionId, id))
  return stored?.answerId ?? stored?.answer ?? ''
}

/**
 * Returns the answer to a survey question from the learner's draft, or an empty text if the draft contains
 * none or an option that the question no longer has.
 */
function readUnsaved(unsavedAnswers: Record<Id, Entry>, { id, type, answers }: SurveyQuestion) {
  const entry = unsavedAnswers[id] ?? ''
  return type === 'OPENTEXT' || answers?.some((answer) => answer.id === entry) ? entry : ''
}
