import { expect, it } from 'vitest'
import type { CourseStep } from '@/_core/data/records/course-step'
import { progressIn } from './course-progress'

const step = (id: number, hasRead: boolean, rest = {}): CourseStep =>
  ({ id, hasRead, children: [], ...rest }) as unknown as CourseStep

it('counts the steps of a course at every depth, and continues at the step that was opened last', () => {
  const last = step(3, false, { lastTakenStep: true })
  const tree = [step(1, true, { children: [step(2, false, { children: [last] })] })]
  expect(progressIn(tree)).toEqual({ next: last, done: 1, total: 3, progress: '33%' })
})

it('starts a new course at its first step, and returns no progress for a course without steps', () => {
  expect(progressIn([step(1, false), step(2, false)])).toMatchObject({ next: { id: 1 }, done: 0 })
  expect(progressIn([])).toBeUndefined()
})
