// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { endSession } from '@/_core/session/session-lifetime'
import type { Course } from '@/_core/tenant/course'
import { Data } from '@/_core/tenant/data'
import type { Hub } from '@/_core/tenant/hub'
import { Layers } from '@/_core/ui/layers'
import { testLayers } from '@/_core/ui/layers.testing'
import { type RequestOptions, Requests } from './requests'
// Load the dialog up front. Otherwise it loads during a test, which may then time out.
import './requests.course_time_extension.modal.mobile.vue'

testLayers()
const options: RequestOptions = {
  type: 'COURSE_TIME_EXTENSION',
  hub: {} as Hub,
  course: { slug: 'first-aid', settings: {} } as Course,
}

it('opens only one dialog for course requests at a time, and reloads the courses when it closes', async () => {
  const reloadTenant = vi.fn().mockRejectedValue('off line')
  Data.replace({ reloadTenant })
  const first = Requests().open(options)
  expect(Requests().open(options)).toBe(first)
  expect(Layers().layers).toHaveLength(1)

  const button = () => document.querySelector<HTMLElement>('ion-button')
  await expect.poll(button).not.toBeNull()
  button()!.click()
  await first
  expect(reloadTenant).toHaveBeenCalledOnce()
})

it('waits 30 seconds for the settings of the course before the dialog shows the button "Ok"', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  void Requests().open({ ...options, course: { slug: 'first-aid' } as Course })
  await expect.poll(() => document.body.textContent).toContain('Access expired')
  const button = () => document.querySelector('ion-button')
  expect(button()).toBeNull()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(button()).not.toBeNull()
})

it('opens the dialog for course requests for the next user, after the end of the previous session has closed it', () => {
  void Requests().open(options)
  endSession()
  expect(Layers().layers).toHaveLength(0)
  void Requests().open(options)
  expect(Layers().layers).toHaveLength(1)
})
