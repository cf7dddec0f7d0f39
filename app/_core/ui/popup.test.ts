// @vitest-environment jsdom
import { nextTick } from 'vue'
import { describe, expect, it, vi } from 'vitest'
import { Dismissed } from './dismissed'
import { pressBack, testLayers } from './layers.testing'
import { Popup } from './popup'
import './popup.vue'

testLayers()
const boxes = () => [...document.querySelectorAll<HTMLElement>('[role=dialog]')]
const reached = () => boxes().filter((box) => !box.inert)
const press = (label: string) =>
  [...reached()[0]!.querySelectorAll('ion-button')]
    .find(({ textContent }) => textContent === label)!
    .click()

describe('message boxes explain why a request has failed', () => {
  it.each([
    ['all messages in `errors`', { response: 'X', errors: ['One', 'Two'] }, 'One<br>Two'],
    ['a single message in `errors`', { response: 'X', errors: 'One' }, 'One'],
    ['no text if `errors` is null', { response: 'X', errors: null }, undefined],
    [
      'the code in `error`',
      { error: 'invalid_grant', error_description: 'Bad credentials' },
      'invalid_grant',
    ],
    ['the code in `response`', { response: 'NOT_ALLOWED' }, 'NOT_ALLOWED'],
    [
      'the code from the body of a whole response',
      { status: 400, data: { response: 'LATE' } },
      'LATE',
    ],
    ['no text if the body has none of the known fields', { message: 'X' }, undefined],
    ['no text if there is no response body', undefined, undefined],
    [
      'the text of the response without its images and scripts',
      { response: '<b class="fa app">A</b><img src=x onerror=x>' },
      '<b class="fa">A</b>',
    ],
  ])('the message box for a failed request shows %s', async (_what, body, expected) => {
    void Popup().alertError(body)
    await expect.poll(() => document.querySelector('h2')).not.toBeNull()
    expect(document.querySelector('p')?.innerHTML).toBe(expected)
  })
})

describe('confirmation boxes return the decision of the user', () => {
  it.each([
    ['resolves when the user confirms', () => press('Confirm'), true],
    ['rejects when the user cancels', () => press('Cancel'), new Dismissed(false)],
    ['rejects when the user presses the back key', pressBack, new Dismissed()],
  ])('the promise of a confirmation box %s', async (_how, act, expected) => {
    const answer = Popup()
      .confirm('Leave?')
      .catch((error) => error)
    await expect.poll(() => document.querySelector('h2')).not.toBeNull()
    act()
    expect(await answer).toEqual(expected)
    await expect.poll(boxes).toHaveLength(0)
  })
})

it('shows only the newest message box, and the earlier one again after that', async () => {
  const closed: string[] = []
  for (const title of ['First', 'Second'])
    void Popup()
      .alert(title)
      .then(() => closed.push(title))
  await expect.poll(() => document.querySelectorAll('h2')).toHaveLength(2)
  expect(reached().map(({ ariaLabel }) => ariaLabel)).toEqual(['Second'])

  pressBack()
  await expect.poll(() => reached()[0]?.ariaLabel).toBe('First')
  Popup().closeAll()
  await expect.poll(boxes).toHaveLength(0)
  expect(closed).toEqual(['Second'])
})

it('shows the offline message at most once in ten seconds', async () => {
  vi.useFakeTimers()
  for (const pause of [0, 9000, 1000]) {
    vi.advanceTimersByTime(pause)
    void Popup().offline()
  }
  await nextTick()
  expect(boxes()).toHaveLength(2)
})
