// @vitest-environment jsdom
import { createApp, nextTick } from 'vue'
import { expect, it, onTestFinished } from 'vitest'
import { Countdown } from '@/_core/countdown/countdown'
import type { Course } from '@/_core/tenant/course'
import { usePlatform } from '../../../../platform/for-unit-tests'
import CavoraCourseProgress from './cavora-course-progress.vue'

const platform = usePlatform()

it('shows an expired course as expired before the first tick of its countdown', async () => {
  await platform.signIn(41)
  const course = { id: 12, slug: 'first-aid', settings: {} } as Course
  Countdown().init(course.slug, new Date(Date.now() - 60_000))

  const page = document.createElement('div')
  const app = createApp(CavoraCourseProgress, { course, isUntitled: true })
  onTestFinished(() => app.unmount())
  app.mount(page)
  await nextTick()
  expect(page.textContent.trim()).toBe('Access expired')
})
