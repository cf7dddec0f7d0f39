// @vitest-environment jsdom
import { createApp } from 'vue'
import { expect, it, onTestFinished } from 'vitest'
import { Countdown } from '@/_core/countdown/countdown'
import type { Course } from '@/_core/tenant/course'
import { usePlatform } from '../../../../platform/for-unit-tests'
import CavoraCourseProgress from './cavora-course-progress.vue'

const platform = usePlatform()

const minute = 60_000

it.each([
  ['has expired', -minute, /^Access expired$/],
  ['ends in two hours', 150.5 * minute, /Your access expires in.*Hours2Minutes30/],
])(
  'shows at once, before the first tick of the countdown, that the access to a course %s',
  async (_, left, shown) => {
    await platform.signIn(41)
    const course = { id: 12, slug: 'first-aid', settings: {} } as Course
    Countdown().init(course.slug, new Date(Date.now() + left))

    const page = document.createElement('div')
    const app = createApp(CavoraCourseProgress, { course, isUntitled: true })
    onTestFinished(() => app.unmount())
    app.mount(page)
    expect(page.textContent.trim()).toMatch(shown)
  },
)
