import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'
import { openCourse, openStep } from './course.ts'

export const steps = service()

steps.get('/course/:course/step', (c) => {
  const list = c.env.records.courseSteps[openCourse(c).slug] ?? []
  return list.length > 0 ? c.json(list) : refuse(404, 'NO_STEPS_AVAILABLE')
})

steps.get('/course/:course/step/:step', (c) => c.json(openStep(c)))

steps.get('/course/:course/step/:step/files', (c) => {
  const shared = c.env.records.stepFiles[openStep(c).id]
  return c.json(shared ? [{ id: 1, steps: shared.map((id) => ({ id })) }] : [])
})
