// @vitest-environment jsdom
import { createApp, effectScope, type EffectScope, nextTick } from 'vue'
import { afterEach, beforeEach, expect, it } from 'vitest'
import type { TopicArgument } from '@/_core/data/records/topic-argument'
import { scope } from '@/_core/kernel/scope'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { serviceKinds, usePlatform } from '../../../../platform/for-unit-tests'
import { gate } from '../../../../platform/requests'
import { DiscussionArgumentController } from './discussion-argument.controller'
import { DiscussionBoardController } from './discussion-board.controller'
import type { BoardContext } from './board-requests'
import { useReplies } from './use-replies'
import DiscussionArgumentWidget from './discussion-argument-widget.vue'

const platform = usePlatform()
const context: BoardContext = {
  topic: platform.records.topics[0]!,
  step: { id: 1204 } as never,
  course: { id: 12 } as never,
}
const board = '/qln/v1/course/12/step/1204/topic/61/argument'

let screen: EffectScope
beforeEach(async () => {
  await platform.signIn()
  scope.user = platform.records.people[0] as never
  localStorage.clear()
  platform.restartApp()
  screen = effectScope()
})
afterEach(() => screen.stop())

const open = <T>(controller: () => T) => screen.run(controller)!

async function firstArgument() {
  const { list } = open(() => DiscussionBoardController(context))
  await list.loadMore()
  return list.items[0]!
}

it('keeps a message that could not be sent, and restores it when the board opens again', async () => {
  const { list, newArgument } = open(() => DiscussionBoardController(context))
  newArgument.open()
  newArgument.text = 'Half a sentence'
  platform.answer(`POST ${board}`, { status: 503, times: 1 })
  await newArgument.send()
  expect(FeedbackNotifications().notifications).toHaveLength(1)

  const again = open(() => DiscussionBoardController(context))
  expect(again.newArgument).toMatchObject({ isOpen: true, text: 'Half a sentence' })
  await newArgument.send()
  expect(list.items.at(-1)?.body).toBe('Half a sentence')
  expect(open(() => DiscussionBoardController(context)).newArgument.isOpen).toBe(false)
})

it.each(serviceKinds)(
  'shows a new message exactly once, with a service that %s',
  async (_, hasMinimalResponses) => {
    platform.hasMinimalResponses = hasMinimalResponses
    const { list, lastSent, newArgument } = open(() => DiscussionBoardController(context))
    await list.loadMore()
    newArgument.text = 'Good morning '
    await newArgument.send()
    const shown = list.items.filter(({ body }) => body?.trim() === 'Good morning')
    expect(shown.map(({ id }) => id)).toEqual([lastSent.value])
  },
)

it.each(serviceKinds)(
  'waits for a message that is still being sent when the board reopens, with a service that %s',
  async (_, hasMinimalResponses) => {
    platform.hasMinimalResponses = hasMinimalResponses
    let { list, newArgument } = open(() => DiscussionBoardController(context))
    newArgument.text = 'Good morning'
    for (const status of [503, undefined] as const) {
      const { until, release } = gate()
      platform.answer(`POST ${board}`, { status, until, times: 1 })
      const sending = newArgument.send()
      screen.stop()
      screen = effectScope()
      ;({ list, newArgument } = open(() => DiscussionBoardController(context)))
      await list.loadMore()
      expect(newArgument).toMatchObject({ text: 'Good morning', canSend: false })
      release()
      await sending
      await expect.poll(() => newArgument.canSend).toBe(true)
      expect(newArgument.isOpen).toBe(status === 503)
    }
    expect(list.items.filter(({ body }) => body === 'Good morning')).toHaveLength(1)
    expect(FeedbackNotifications().notifications).toHaveLength(1)
  },
)

it('shows a sent message only once, even if the list contains it before the response to sending it arrives', async () => {
  const { list, newArgument } = open(() => DiscussionBoardController(context))
  await list.loadMore()
  const before = [...list.items]
  platform.answer(`POST ${board}`, { status: 201, body: before[1] })
  newArgument.text = before[1]!.body!
  await newArgument.send()
  expect(list.items).toEqual(before)
})

it('updates the number of replies to a message when a reply is sent or deleted', async () => {
  const argument = await firstArgument()
  const { replies, loadAnswers, newArgument, hasMoreReplies, removeReply } = open(() =>
    useReplies(context, argument),
  )
  newArgument.text = 'Me too'
  await newArgument.send()
  expect([argument.numberOfResponses, hasMoreReplies.value]).toEqual([2, true])

  platform.answer(`GET ${board}/701`, { status: 503, times: 1 })
  await loadAnswers()
  expect(FeedbackNotifications().notifications).toHaveLength(1)
  await loadAnswers()
  expect(replies.items.map(({ body }) => body)).toEqual([expect.any(String), 'Me too'])
  expect(hasMoreReplies.value).toBe(false)

  removeReply(replies.items[1]!)
  expect([argument.numberOfResponses, hasMoreReplies.value]).toEqual([1, false])
})

it('shows the new text of an edited message only after it has been saved', async () => {
  const argument: TopicArgument = { ...(await firstArgument()), id: 703, body: 'As it was' }
  const { edit } = open(() => DiscussionArgumentController(context, argument, () => undefined))
  edit.open()
  edit.text = 'Changed my mind'
  expect(argument.body).toBe('As it was')
  edit.cancel()
  edit.open()
  expect(edit.text).toBe('As it was')
  edit.text = ' '
  await edit.send()
  expect([edit.isOpen, argument.body]).toEqual([true, 'As it was'])
  edit.text = 'Better so'
  await edit.send()
  expect(argument.body).toBe('Better so')
  expect(platform.records.topicArguments.find(({ id }) => id === 703)?.body).toBe('Better so')
})

it.each([
  ['the author edit and delete', 45, false, true, true],
  ['an administrator delete but not edit', 43, true, false, true],
  ['another member neither edit nor delete', 41, false, false, false],
])(
  'checks who may change a message of the discussion board: lets %s it',
  async (_, id, isAdministrator, isAuthor, canDelete) => {
    Object.assign(scope, { isAdministrator, user: { id } })
    const argument = await firstArgument()
    const rights = open(() => DiscussionArgumentController(context, argument, () => undefined))
    expect([rights.isAuthor.value, rights.canDelete.value]).toEqual([isAuthor, canDelete])
  },
)

it('does not treat an unknown user as the author of a message without an author', () => {
  scope.user = undefined
  const { isAuthor } = open(() => DiscussionArgumentController(context, { id: 701 }, () => {}))
  expect(isAuthor.value).toBe(false)
})

it('removes a deleted message from the list and the reply count that a page of the hub passed in', async () => {
  const { list, newArgument } = open(() => DiscussionBoardController(context))
  newArgument.open()
  newArgument.text = 'Said in haste'
  await newArgument.send()
  const ownerList = [...list.items]
  const owner = { id: 1, numberOfResponses: 3 }
  const page = document.createElement('div')
  const app = createApp(DiscussionArgumentWidget, {
    ...context,
    argument: ownerList[0],
    owner,
    ownerList,
  })
  app.mount(page)

  for (const button of ['[aria-label=Delete]', '.argument__delete']) {
    page.querySelector<HTMLElement>(button)!.click()
    await nextTick()
  }
  await expect.poll(() => ownerList).toEqual([])
  expect(owner.numberOfResponses).toBe(2)
  app.unmount()
})
