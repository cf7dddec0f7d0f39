/*
 * Holds the exams of the demo: who takes them, what they ask, which choices are right and what a
 * score leads to. The parts are joined by ids. An attempt's stepId finds its questions in
 * examQuestions and its consequences in unlockRules, and a question's id finds its right choices
 * in rightChoices. Attempt 801, for example, belongs to step 1207, which asks question 151, whose
 * right choice is 1511. A score of 6 there matches the rule that unlocks step 1208, and 5 matches
 * the one that asks for a retake; the two operators leave no gap between them.
 */
import type {
  EvaluationTopic,
  ExamAnswer,
  ExamInstance,
  ExamQuestion,
  StepUnlockRule,
} from '../../app/_core/data/records/exam.ts'
import { heartRhythmVideo } from './files.ts'
import { pictures } from './pictures.ts'
import type { Whole } from './whole.ts'

/** One person's attempt at the exam of a step. */
export interface ExamRecord extends Omit<ExamInstance, 'id' | 'questions'> {
  /**
   * Redeclared as a number after Omit has removed the inherited id. It identifies the attempt, not
   * the exam: the questions are found by stepId.
   */
  id: number
  /**
   * The key for examQuestions and unlockRules. The second has an entry for step 1207 alone, so
   * looking up 1209 there gives undefined, although the Record type promises an array.
   */
  stepId: number
  /**
   * One person can have several attempts: 41 has three here, each for another step.
   */
  personId: number
  /**
   * Required, so an attempt without answers carries an empty array. The questions are left out of
   * the record because they belong to the step and would be the same for each person who takes it.
   */
  submissions: ExamAnswer[]
}

/**
 * The READY attempts have no score, evaluator or feedback; the FINISHED ones have all three. Code
 * that reads a score has to allow for its absence. Each stepId used here has an entry in
 * examQuestions, and a new attempt needs one too.
 */
export const exams: ExamRecord[] = [
  { id: 801, stepId: 1207, personId: 41, status: 'READY', submissions: [] },
  { id: 802, stepId: 1209, personId: 41, status: 'READY', submissions: [] },
  {
    id: 803,
    stepId: 1803,
    personId: 41,
    status: 'FINISHED',
    score: 8,
    evaluator: { profile: { name: 'Tomas Verhulst' } },
    feedback: 'You stopped the round when the bell rang. That is the whole course in one answer.',
    submissions: [],
  },
  {
    id: 804,
    stepId: 1505,
    personId: 45,
    status: 'FINISHED',
    score: 9,
    evaluator: { profile: { name: 'Ingrid Maesen' } },
    feedback: 'You asked what her mother cooked. Nobody can teach that better.',
    submissions: [],
  },
]

/**
 * Everything one step asks, shared by all attempts at that step.
 */
interface Questions {
  /**
   * Criteria for judging the answers, empty where there are none. Step 1209 has one, and its
   * questions are open text and uploads, which have no entry in rightChoices.
   */
  evaluations: EvaluationTopic[]
  /**
   * The order fields count from 1 and agree with the positions in the array; keep both in step.
   * Ids of multiple-choice questions limit the number of choices to ten: choice() computes id × 10
   * + index, so 151 covers 1510 to 1519, and an eleventh label would get 1520, the first choice of
   * question 152. Question 153 passes no labels and writes 1530 and 1531 by hand, because choice()
   * cannot attach a fileId.
   */
  questions: ExamQuestion[]
}

/**
 * Creates a multiple-choice question. The ids of its choices begin with its own: question 151 has 1510, 1511
 * and so on.
 */
const choice = (
  [id, order]: [number, number],
  question: string,
  labels: string[],
  rest: Partial<ExamQuestion> = {},
): ExamQuestion => ({
  id,
  type: 'MULTIPLE_CHOICE',
  order,
  content: { title: question, content: `<p>${question}</p>` },
  booleanAnswers: labels.map((label, index) => ({ id: id * 10 + index, content: { label } })),
  ...rest,
})

/** The questions and evaluation criteria of each exam, by the id of its step. */
export const examQuestions: Record<number, Questions> = {
  1207: {
    evaluations: [],
    questions: [
      choice([151, 1], 'How deep do you push?', [
        'Two centimetres',
        'Five centimetres',
        'As deep as I can',
      ]),
      choice(
        [152, 2],
        'Who can help you? Choose everybody.',
        ['Whoever I point at', 'The voice on the emergency line', 'Somebody who will surely come'],
        { acceptMultipleAnswers: true },
      ),
      {
        ...choice([153, 3], 'Somebody has no pulse. Which of these helps you?', []),
        answerType: 'MEDIA',
        booleanAnswers: [
          { id: 1530, content: { label: 'The first', fileId: heartRhythmVideo } },
          { id: 1531, content: { label: 'The second', fileId: pictures.medication } },
        ],
      },
    ],
  },
  1209: {
    evaluations: [
      {
        isActivated: true,
        content: { title: 'Calm', description: 'You say what you did first, and why.' },
      },
    ],
    questions: [
      {
        id: 161,
        type: 'OPEN_TEXT',
        order: 1,
        content: {
          title: 'What happened?',
          content: '<p>Tell us of a moment in which somebody needed you at once.</p>',
        },
        minLength: 20,
        maxLength: 600,
      },
      {
        id: 162,
        type: 'UPLOAD',
        order: 2,
        content: {
          title: 'Your ward',
          description:
            'Show us where the emergency bag hangs. No residents in the picture, please.',
        },
        contentType: 'IMAGE',
        allowedExtensions: 'jpg;jpeg;png',
      },
      {
        id: 163,
        type: 'UPLOAD',
        order: 3,
        content: {
          title: 'Your plan',
          description: 'Who does what in the first five minutes? One page is enough.',
        },
        contentType: 'OTHER',
        allowedExtensions: 'pdf;doc;docx',
      },
    ],
  },
  1505: {
    evaluations: [],
    questions: [
      {
        id: 171,
        type: 'OPEN_TEXT',
        order: 1,
        content: { title: 'Your own story' },
        maxLength: 1200,
      },
    ],
  },
  1803: {
    evaluations: [],
    questions: [
      choice([181, 1], 'The name is right, the room is not. And now?', ['I ask', 'I go on']),
    ],
  },
}

/** The ids of the right choices, by the id of their question. */
export const rightChoices: Record<number, number[]> = {
  151: [1511],
  152: [1520, 1521],
  153: [1530],
  181: [1810],
}

/**
 * What happens after an exam, depending on its score: it unlocks steps or must be taken again. The key is the
 * id of the exam's step.
 */
export const unlockRules: Record<number, Whole<StepUnlockRule>[]> = {
  1207: [
    {
      type: 'SCORE',
      operator: 'GREATER_THAN_OR_EQUALS',
      expectedValue: 6,
      retake: false,
      lockedSteps: [{ id: 1208, content: { title: 'When somebody chokes' } }],
    },
    { type: 'SCORE', operator: 'LOWER_THAN', expectedValue: 6, retake: true, lockedSteps: [] },
  ],
}
