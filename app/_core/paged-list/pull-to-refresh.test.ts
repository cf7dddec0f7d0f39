// @vitest-environment jsdom
import { createApp } from 'vue'
import { expect, it, vi } from 'vitest'
import { HttpFailure } from '../http/request'
import { ErrorReports } from '../reports/error-reports'
import PullToRefresh from './pull-to-refresh.vue'

it.each<[string, Error | undefined, number]>([
  ['a response', undefined, 0],
  [
    'a failed request, which is not reported again',
    new HttpFailure('Refused', {} as never, 503),
    0,
  ],
  ['an error in the code, which is reported', new TypeError('Broken'), 1],
])('shows the spinner until the refresh ends with %s', async (_, failure, reports) => {
  const [notify, complete] = [vi.fn(), vi.fn()]
  ErrorReports.replace({ notify })
  let end = () => {}
  const refresh = () =>
    new Promise<void>((resolve, reject) => (end = () => (failure ? reject(failure) : resolve())))
  const page = document.createElement('div')
  createApp(PullToRefresh, { list: { refresh } }).mount(page)

  page.firstChild!.dispatchEvent(new CustomEvent('ionRefresh', { detail: { complete } }))
  await new Promise((resolve) => setTimeout(resolve))
  expect(complete).not.toHaveBeenCalled()
  end()
  await expect.poll(() => complete).toHaveBeenCalledOnce()
  expect(notify).toHaveBeenCalledTimes(reports)
})
