// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { registerScreen, router } from '@/_core/navigation/router'
import { NetworkService } from '@/_core/network/network-service'
import { ModalService } from '@/_core/ui/modal-service'
import '../network.feature'
import { selectNetwork } from './select-network'
import { setModalState } from './set-modal-state'

it('opens a dialog for each state that stands for one, and returns to the parent state when the dialog closes', async () => {
  const dialogs: { data: unknown; close(): void }[] = []
  ModalService.replace({
    open: ({ data }) => new Promise((end) => dialogs.push({ data, close: () => end(undefined) })),
  })
  registerScreen({ name: 'board', url: '/board' })
  setModalState('board', true)
  const { stateService } = router

  await stateService.go('board.read.repost', { networkId: { instanceId: 501 }, entriesId: 'e-1' })
  expect(location.hash).toBe('#/board/501/read/e-1/repost')
  expect(dialogs.map(({ data }) => data)).toEqual([{ entriesId: 'e-1' }, { entriesId: 'e-1' }])
  for (const above of ['board.read', 'board']) {
    dialogs.pop()!.close()
    await expect.poll(() => stateService.current.name).toBe(above)
  }
})

it.each([[{ id: 32 }], [undefined]])(
  'activates the network that the user has chosen in the dialog, if any: %j',
  async (chosen) => {
    const setActive = vi.fn()
    NetworkService.replace({ setActive })
    ModalService.replace({ open: vi.fn().mockResolvedValue(chosen) })
    expect(await selectNetwork()).toBe(chosen)
    expect(setActive.mock.calls).toEqual(chosen ? [[chosen]] : [])
  },
)
