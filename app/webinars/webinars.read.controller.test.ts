// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { useEventScreen } from '@/_components/events/events.testing'
import { SocialWebinars } from '@/_core/data/webinars'
import { guardResult } from '@/_core/navigation/guard-result'
import { shownBanners } from '@/_core/ui/feedback-notifications/feedback-notifications.testing'
import { WebinarsReadController } from './webinars.read.controller'

vi.mock('@/_core/navigation/guard-result', () => ({ guardResult: vi.fn() }))

const { show, webinarOf } = useEventScreen()

it('starts a webinar only once when the button is tapped twice', async () => {
  webinarOf('family-evening').isMeetingStarted = true
  const webinar = await SocialWebinars.get({ webinarsToken: 'family-evening' })
  vi.mocked(guardResult).mockReturnValue(webinar)
  const vm = show(WebinarsReadController)
  await Promise.all([vm.startWebinar(), vm.startWebinar()])
  expect([vm.webinar.status, ...shownBanners()]).toEqual(['LIVE'])
})
