// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { announce } from '@/_core/kernel/events'
import { Programs } from '@/_core/programs/programs'
import { ProgramsService } from '@/_core/programs/programs-service'
import { shownBanners } from '@/_core/ui/feedback-notifications/feedback-notifications.testing'
import { runSystemEvents } from './system-events.run'

it('shows a message for a new programme, and updates the lists and the number of programmes', () => {
  const [notify, fetchTotalOfPendingChains] = [vi.fn(), vi.fn()]
  Programs.replace({ notify })
  ProgramsService.replace({ fetchTotalOfPendingChains })
  runSystemEvents()

  announce('SYSTEM_CHAIN_NEW_EXECUTION', {} as never)
  expect(notify).toHaveBeenCalledOnce()
  expect(fetchTotalOfPendingChains).toHaveBeenCalledOnce()
  expect(shownBanners()).toEqual(['PULSARO.NOTIFICATION.NEW_PROGRAM_AVAILABLE'])
})
