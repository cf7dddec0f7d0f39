// @vitest-environment jsdom
import { effectScope, type EffectScope, ref } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { announce, listen } from '@/_core/kernel/events'
import { pause } from '@/_core/kernel/pause'
import { NetworkService } from '@/_core/network/network-service'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { NetworkCommentsCreateDirectiveController } from '../network-comments-create/network-comments-create.controller'
import { useMentionSuggestions } from '../network-contacts-mention/mention-suggestions'
import {
  type ComposerInputs,
  NetworkEntriesCreateDirectiveController,
} from './network-entries-create.controller'

vi.mock('./leave')

const platform = usePlatform()
const error = vi.fn()
const createdEntries = () => platform.records.entries.filter(({ token }) => token.startsWith('n-'))

let screen: EffectScope
beforeEach(async () => {
  await platform.signIn()
  await NetworkService().checkPermissions('demo', true)
  FeedbackNotifications.replace({ error: error.mockClear(), success() {} })
  screen = effectScope()
})
afterEach(() => screen.stop())

const view = { focus() {}, async highlight() {} }
const open = (inputs: ComposerInputs) =>
  screen.run(() => NetworkEntriesCreateDirectiveController(inputs, ref(true), view))!

it('does not publish an entry while a file is uploading, or if it has no network or no content', async () => {
  const vm = open({})
  Object.assign(vm.entry, { body: '  ', attachments: [{ progress: 10 }] })
  await vm.save()
  vm.entry.attachments = []
  await vm.save()
  expect(vm.folds.isInstancesOpen).toBe(true)
  vm.setNetwork(NetworkService().getNetworkById(503))
  await vm.save()
  expect(error.mock.calls.flat()).toEqual([
    'NETWORK_ENTRIES_IS_UPLOADING',
    'NETWORK_ENTRIES_NO_INSTANCE',
    'NETWORK_ENTRIES_NO_CONTENT',
  ])

  Object.assign(vm.entry, { body: '', states: [{ id: 15 }] })
  await Promise.all([vm.save(), vm.save()])
  const sent = platform.requestsTo('POST /social/v1/instances/503/threads')
  expect(sent.map(({ body }) => body)).toEqual([[{ attachments: [], states: [{ id: 15 }] }]])
})

it('starts a new draft while a comment is being sent, and restores the comment if that fails', async () => {
  const inputs = { instanceId: 501, parentToken: 'e-5' }
  const comments = 'POST /social/v1/instances/501/threads/e-5/threads'
  const first = open(inputs)
  for (const [status, left] of [
    [201, 'Second'],
    [500, 'First\nSecond'],
  ] as const) {
    platform.answer(comments, { status, delay: 50, times: 1 })
    first.entry.body = 'First'
    const isSaved = first.save()
    const next = open(inputs)
    expect([first.entry.body, next.entry.body]).toEqual(['First', ''])
    next.entry.body = 'Second'
    await isSaved
    expect(next.entry.body).toBe(left)
  }
})

it('says that the entry was deleted while the user was writing a comment on it, and keeps the comment', async () => {
  const vm = open({ instanceId: 501, parentToken: 'e-5' })
  vm.entry.body = 'Count me in'
  platform.records.entries.find(({ token }) => token === 'e-5')!.status = 'DELETED'
  await vm.save()
  expect(error).toHaveBeenCalledExactlyOnceWith('SOCIALNETWORK.ENTRY.DELETED.LABEL')
  expect(vm.entry.body).toBe('Count me in')
})

it('does not publish a repost if the original entry could not be loaded', async () => {
  const vm = open({ instanceId: 501, repostToken: 'e-2' })
  await expect.poll(() => error).toHaveBeenCalledOnce()
  vm.entry.body = 'Look'
  await vm.save()
  expect([vm.isReady, createdEntries()]).toEqual([false, []])
})

it('the composer stays open after the tap that closes a file chooser, but closes at the next tap outside', async () => {
  const { openState } = open({ instanceId: 501, parentToken: 'e-5' })
  openState.isSelectionOpen = true
  await pause(250)
  openState.isSelectionOpen = false
  await openState.toggleAfterDelay(() => false)
  expect(openState.isOpen).toBe(true)
  await pause(20)
  await openState.toggleAfterDelay(() => false)
  expect(openState.isOpen).toBe(false)
})

it('suggests people to mention for the latest search only, and leaves out those who are already mentioned', async () => {
  const suggestions = screen.run(useMentionSuggestions)!
  platform.answer('GET /profile/v3/profiles', { delay: 400, times: 1 })
  const older = suggestions.findChoices('Lucas', [])
  await suggestions.findChoices('en', [
    { id: '44', label: 'Ingrid Maesen' },
    { id: '7', label: 'Amira Benhaddou' },
  ])
  await older
  expect(suggestions.choices.map(({ name }) => name).sort()).toEqual([
    'Amira Benhaddou',
    'Noor Claessens',
  ])
})

it('the composer above the comments gets the focus after a tap on the comment button of its entry, and saves a comment', async () => {
  const entry = await NetworkService().getActive()!.loadThread('e-4')
  const field = ref(document.body.appendChild(document.createElement('textarea')))
  const later = vi.fn()
  const vm = screen.run(() => {
    const vm = NetworkCommentsCreateDirectiveController(() => entry, ref(false), field)
    listen('network:entries:comments:widget', later)
    return vm
  })!
  for (const instancesThreadsToken of ['e-5', 'e-4']) {
    announce('network:entries:comments:widget', { instancesId: 501, instancesThreadsToken })
  }
  expect([later.mock.calls.length, document.activeElement]).toEqual([1, field.value])

  vm.comment.body = 'Count me in'
  await vm.save()
  expect(createdEntries()).toMatchObject([{ parentToken: 'e-4', body: 'Count me in' }])
  expect(vm.comment.body).toBe('')
})
