// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { resetServices } from '../../kernel/service'
import { FeedbackNotifications } from './feedback-notifications'
import { requestPermission, SystemNotifications } from './system-notifications'

afterEach(() => {
  vi.useRealTimers()
  resetServices()
})

it.each([
  {
    answer: 'granted',
    hasFocus: true,
    banners: [{ icon: 'ann.png', isIconUrl: true }],
    outside: [],
  },
  { answer: 'granted', hasFocus: false, banners: [], outside: ['Welcome', 'closed'] },
  { answer: 'denied', hasFocus: false, banners: [], outside: [] },
])(
  'shows a banner, a system notification or neither (permission $answer, app in focus: $hasFocus)',
  async ({ answer, hasFocus, banners, outside }) => {
    const seen: string[] = []
    vi.useFakeTimers()
    vi.spyOn(document, 'hasFocus').mockReturnValue(hasFocus)
    vi.stubGlobal(
      'Notification',
      class {
        static requestPermission = async () => answer
        constructor(text: string) {
          seen.push(text)
        }
        close = () => seen.push('closed')
      },
    )

    await requestPermission()
    SystemNotifications().generic('WELCOME', 'ann.png')
    expect(FeedbackNotifications().notifications).toMatchObject(banners)
    vi.advanceTimersByTime(2500)
    expect(seen).toEqual(outside)
  },
)
