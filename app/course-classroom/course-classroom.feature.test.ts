// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { OC_CO_Step } from '@/_core/data/cavora-v1'
import { useService } from '@/_core/data/for-tests'
import { announce } from '@/_core/kernel/events'
import { courseClassroom } from './course-classroom.feature'

const service = useService()

it('loads the steps of a course again a moment after the user has completed a programme', async () => {
  vi.useFakeTimers()
  courseClassroom.run?.()
  const read = () => OC_CO_Step.findAll({ courseId: 12 })
  await read()
  announce('program-completed')
  await read()
  expect(service.seen).toHaveLength(1)
  vi.advanceTimersByTime(1000)
  await read()
  expect(service.seen).toHaveLength(2)
  vi.useRealTimers()
})
