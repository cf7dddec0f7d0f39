import { go } from './actions.ts'
import { ms, type Scene } from './scene.ts'

const count = 500
const firstId = 50_000

/**
 * The steps of a long course. The first half of them are children of the first step, and the others are at
 * the top level.
 */
const steps = Array.from({ length: count }, (_, index) => ({
  id: firstId + index,
  parentId: index > 0 && index < count / 2 ? firstId : 0,
  order: index,
  type: 'CONTENT' as const,
  content: { title: `Step ${index + 1} of a long course` },
  startsLocked: false,
}))

/**
 * Measures how long the app is busy when a course with many steps opens. The panel that lists the steps stays
 * closed.
 */
export const longCourse: Scene = {
  about: `a course of ${count} steps, from its opening to the end of its list`,
  slowdown: 4,
  isMember: true,
  async measure({ phone, platform: { records } }) {
    records.courseSteps['first-aid'] = steps
    await phone.open('pages/faq', 'details')
    const task = await phone.longestTask(() =>
      phone.play(`
        ${go(`course/first-aid/classroom/${firstId}`)}
        await bench.until('.branch', () => document.querySelectorAll('.branch').length === ${count})
        await new Promise((resolve) => setTimeout(resolve, 200))`),
    )
    return { 'longest task': ms(task) }
  },
}
