// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { scope } from '@/_core/kernel/scope'
import { registerScreen, router } from '@/_core/navigation/router'
import { endSession } from '@/_core/session/session-lifetime'
import type { Course } from '@/_core/tenant/course'
import { runCurrentCourse } from './current-course.run'

const list = () => ['a', 'b'].map((slug) => ({ slug }) as Course)

it('`scope.course` is the newest record of the course that was last named in the URL of an opened screen', async () => {
  registerScreen({ name: 'course', url: '/course/:courseSlug' })
  registerScreen({ name: 'feed', url: '/feed' })
  registerScreen({ name: 'refused', url: '/refused/:courseSlug' })
  router.transitionService.onBefore({ to: 'refused' }, () => false)
  runCurrentCourse()
  scope.courses = list()
  expect(scope.course).toBeUndefined()

  await router.stateService.go('course', { courseSlug: 'a' })
  await router.stateService.go('refused', { courseSlug: 'b' }).catch(() => undefined)
  expect(scope.course).toBe(scope.courses[0])

  await router.stateService.go('feed')
  scope.courses = list()
  expect(scope.course).toBe(scope.courses[0])

  endSession()
  expect(scope.course).toBeUndefined()
})
