// @vitest-environment jsdom
import { type FunctionalComponent, h } from 'vue'
import { describe, expect, it } from 'vitest'
import { router } from '../navigation/router'
import { endSession } from '../session/session-lifetime'
import { AppModal } from './app-modal'
import { AppPopover } from './app-popover'
import { Dismissed } from './dismissed'
import { FeedbackNotifications } from './feedback-notifications/feedback-notifications'
import { Layers } from './layers'
import { pressBack, testLayers } from './layers.testing'
import { type CloseDialog, ModalService } from './modal-service'

testLayers()

type Props = { data: string; closeThisDialog: CloseDialog<string> }

/** Shows `data` on a button, which closes the dialog with `data` as its result. */
const View: FunctionalComponent<Props> = ({ data, closeThisDialog }) =>
  h('button', { onClick: () => closeThisDialog(data) }, data)
const view = async () => ({ default: View })

const shown = () => [...document.querySelectorAll('button')].map(({ textContent }) => textContent)
const toShow = (...texts: string[]) => expect.poll(shown).toEqual(texts)

/** Returns the value of a promise, or "pending" if it has not settled yet. */
const stateOf = (promise: Promise<unknown>) => Promise.race([promise, Promise.resolve('pending')])

describe('modal views open over the screens and can be closed', () => {
  it('a modal view has a new instance and a new result each time it opens', async () => {
    const modal = AppModal().fromTemplateUrl<string, number>(view)
    const first = modal.open('first')
    await toShow('first')
    modal.confirm(7)
    expect(await first).toBe(7)
    await toShow()

    const second = modal.open('second')
    await toShow('second')
    modal.cancel('no')
    await expect(second).rejects.toEqual(new Dismissed('no'))
    await toShow()
  })

  it('a modal view is not shown if it was cancelled while it was loading', async () => {
    const modal = AppModal().fromTemplateUrl<string>(view)
    const outcome = modal.open('late')
    modal.cancel()
    await expect(outcome).rejects.toEqual(new Dismissed())
    await toShow()
  })

  it('the promise of a modal view never settles if the user closes the view with the back key', async () => {
    const outcome = AppModal().fromTemplateUrl<string>(view).open('left')
    await toShow('left')
    pressBack()
    await toShow()
    expect(await stateOf(outcome)).toBe('pending')
  })

  it('a modal view can focus its first field, and ignore the back key', async () => {
    const form = async () => ({ default: () => h('form', [h('button', 'Send'), h('input')]) })
    const options = { focusFirstInput: true, hardwareBackButtonClose: false }
    void AppModal().fromTemplateUrl(form, options).open()
    await expect.poll(() => document.activeElement?.localName).toBe('input')
    pressBack()
    expect(Layers().layers).toHaveLength(1)
  })

  it('a modal view closes when the session ends', async () => {
    void AppModal().fromTemplateUrl<string>(view).open('private')
    await toShow('private')
    endSession()
    await toShow()
  })

  it('shows an error if a modal view cannot be loaded', async () => {
    const modal = AppModal().fromTemplateUrl(() => Promise.reject(new Error('off line')))
    await expect(modal.open()).rejects.toEqual(new Dismissed())
    expect(FeedbackNotifications().notifications).toHaveLength(1)
    expect(Layers().layers).toEqual([])
  })
})

it('closes only the popover after a tap beside it, and not the modal below', async () => {
  const modal = AppModal().fromTemplateUrl<string>(view)
  void modal.open('under')
  await toShow('under')
  const event = { target: document.querySelector('button') } as unknown as Event
  void AppPopover().fromTemplateUrl<string>(view).open('choices', event)
  await toShow('under', 'choices')

  for (const layer of document.querySelectorAll<HTMLElement>('.app-layer')) layer.click()
  await toShow('under')
})

describe('dialogs return a result and can be closed', () => {
  it('the promise of a dialog resolves with the value that the dialog closes with', async () => {
    const outcome = ModalService().open({ view, data: 'chosen' })
    await toShow('chosen')
    document.querySelector('button')!.click()
    expect(await outcome).toBe('chosen')
  })

  it('a dialog closes when another screen opens, unless `closeByNavigation` is false', async () => {
    const outcomes = [true, false].map((closeByNavigation) =>
      ModalService().open({ view, data: 'open', closeByNavigation }),
    )
    router.stateRegistry.register({ name: 'next' })
    await router.stateService.go('next')
    expect(await Promise.all(outcomes.map(stateOf))).toEqual([undefined, 'pending'])
  })

  it('a dialog can ignore Escape, and still closes with the back key', async () => {
    const outcome = ModalService().open({ view, data: 'agree', closeByEscape: false })
    await toShow('agree')
    const escape = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true })
    document.querySelector('.app-layer__frame')!.dispatchEvent(escape)
    expect(await stateOf(outcome)).toBe('pending')
    pressBack()
    expect(await stateOf(outcome)).toBeUndefined()
  })
})

it('opens one dialog per name at a time, and returns its result to all callers', async () => {
  const ask = (data: string) => ModalService().open({ view, data, name: 'policies' })
  const outcomes = [ask('first'), ask('second')]
  await toShow('first')
  document.querySelector<HTMLElement>('.default-modal button')!.click()
  expect(await Promise.all(outcomes)).toEqual(['first', 'first'])

  void ask('third')
  await toShow('third')
  endSession()
  void ask('of the next user')
  await toShow('of the next user')
})
