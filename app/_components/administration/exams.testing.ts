import { reactive } from 'vue'
import type { CourseStep } from '@/_core/data/records/course-step'
import type { ExamListModel } from './attempt'

export const anAttempt = {
  id: 5,
  type: 'EXAM',
  status: 'WAIT_EVALUATION',
  startedAt: '2024-03-05T12:00:00Z',
  step: { id: 2, content: { title: 'Burns' } },
  profile: { id: 9, profile: { id: 41, name: 'Noor' } },
}

export const aStep: CourseStep = { id: 2, type: 'EXAM', content: { title: 'Burns' }, children: [] }

export const anExamList = (): ExamListModel =>
  reactive({
    exams: [anAttempt],
    options: { status: { FINISHED: false } },
    dropdown: {},
    filterExams: () => true,
    getToEvaluateCount: () => 3,
    loadExams() {},
  })
