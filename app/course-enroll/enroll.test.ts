// @vitest-environment jsdom
import { afterEach, beforeAll, expect, it } from 'vitest'
import { useService } from '@/_core/data/for-tests'
import { resetServices } from '@/_core/kernel/service'
import { registerScreen, router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'
import { shownBanners } from '@/_core/ui/feedback-notifications/feedback-notifications.testing'
import { enroll } from './enroll'

/**
 * Each case sets `answer` before it calls `enroll`, then reads the request back with `last()`.
 */
const service = useService()
// `enroll` ends by navigating to the landing state, so that state and its parents must be
// registered first. The root state declares `doBootstrap`, because the router keeps only declared
// parameters.
beforeAll(() => {
  registerScreen({ name: 'app', url: '?doBootstrap' })
  registerScreen({ name: 'app.feed', abstract: true, url: '/feed' })
  registerScreen({ name: 'app.feed.list', url: '' })
})
afterEach(resetServices)

/**
 * The message says PARTICIPANTS, but the service's code says PARTICIPANT, so the code can't be
 * shown as it is.
 */
const uninvited = 'ONLY_INVITED_PARTICIPANTS_CAN_ENROLL_IN_THIS_COURSE'

// The 409 case has an unknown code in `response` and the known one in `error`, so checking only
// the first field would fail it.
it.each([
  [201, {}, [], true],
  [403, { response: 'ALREADY_REGISTERED' }, [], true],
  [403, { error: 'USER_ALREADY_ACTIVATED' }, [], true],
  [409, { response: 'ERROR', error: 'USER_ALREADY_ACTIVATED' }, [], true],
  [403, { response: 'NOT_ALLOWED' }, [uninvited], false],
  [403, { error: 'ONLY_INVITED_PARTICIPANT_CAN_ENROLL_IN_THIS_COURSE' }, [uninvited], false],
  [500, 'Bad gateway', ['FEEDBACK_UNKNOWN_ERROR'], false],
])(
  'enrolment in a course with the response %s %j: shows the messages %j, reloads the courses: %s',
  async (status, data, messages, reloadsCourses) => {
    service.answer = { status, data }
    await enroll({ id: 12 } as Course)
    expect(service.last()).toEqual(['POST /qln/v1/course/12/enroll', {}])
    expect(shownBanners()).toEqual(messages)
    // The home screen opens even after a failed enrolment.
    expect(router.globals.current.name).toBe('app.feed.list')
    expect(Boolean(router.globals.params.doBootstrap)).toBe(reloadsCourses)
  },
)
