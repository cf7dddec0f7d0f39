// @vitest-environment jsdom
import { createApp } from 'vue'
import { beforeAll, expect, it, vi } from 'vitest'
import { startFeatures } from '@/_core/feature'
import { UiView } from '@/_core/navigation/ui-view'
import { fetchViewsOf } from '@/_core/navigation/views.testing'
import { mockIntersectionObserver } from '@/_core/ui/intersection-observer.testing'
import { usePlatform } from '../platform/for-unit-tests'
import { features } from './app'
import { courseEvaluators } from './course-evaluators/course-evaluators.feature'
import { useStart } from './main/start'

const platform = usePlatform()
const page = document.body.appendChild(document.createElement('div'))
const list = 'GET /qln/v1/course/12/evaluator'
let start: ReturnType<typeof useStart>

beforeAll(async () => {
  vi.stubGlobal('matchMedia', () => ({ matches: false, addEventListener() {} }))
  startFeatures([...features, courseEvaluators])
  start = useStart()
  createApp(UiView).mount(page)
  await fetchViewsOf('app.course.evaluators.list', 'app.course.evaluators.read')
})

const shows = (text: string) => expect.poll(() => page.textContent).toContain(text)

it('lists the evaluators of a course after a retry, and shows the details of an evaluator as plain text', async () => {
  mockIntersectionObserver(() => false)
  platform.answer(list, { status: 500, times: 2 })
  history.replaceState(null, '', '#/demo/be/en/course/first-aid/evaluators/')
  await start.open()
  await expect.poll(() => page.querySelector('.try-again')).not.toBeNull()
  expect(page.textContent).not.toContain('There are no available evaluators')

  page.querySelector<HTMLElement>('.try-again ion-button')!.click()
  await shows('No More Results')
  expect(page.querySelectorAll('.evaluator')).toHaveLength(5)

  page.querySelector<HTMLElement>('.evaluator[href$="/evaluators/61"]')!.click()
  await shows('More Evaluators')
  expect(page.textContent).toContain('<script>alert(1)</script>')
  expect(page.querySelector('a[href="https://example.org/hands"]')).not.toBeNull()
  expect(page.querySelector('.evaluator[href$="/evaluators/61"]')).toBeNull()
})
