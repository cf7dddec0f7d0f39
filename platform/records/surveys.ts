/*
 * Holds the survey questions by course step and the list that takes people's replies to them.
 */
import type { SurveyAnswer, SurveyQuestion } from '../../app/_core/data/records/open-step.ts'

/** The questions of each survey, by the id of its course step. */
export const surveys: Record<number, SurveyQuestion[]> = {
  1206: [
    {
      id: 91,
      type: 'OPENTEXT',
      mandatory: true,
      content: { question: 'On which ward do you work?' },
    },
    {
      id: 92,
      type: 'MULTIPLE_CHOICE',
      mandatory: true,
      content: { question: 'How far away is the nearest defibrillator?' },
      answers: [
        { id: 921, content: { answer: 'I can see it from here' } },
        { id: 922, content: { answer: 'On another floor' } },
        { id: 923, content: { answer: 'I would have to ask' } },
      ],
    },
    {
      id: 93,
      type: 'OPENTEXT',
      mandatory: false,
      content: { question: 'What would you like to hang there?' },
    },
  ],
}

/**
 * One person's answers to one survey, where stepId is a key of surveys, such as 1206.
 */
export interface SurveyReply {
  stepId: number
  personId: number
  answers: SurveyAnswer[]
}

/**
 * Starts empty. Because createRecords copies it, replies added to one set of records do not appear
 * in another.
 */
export const surveyReplies: SurveyReply[] = []
