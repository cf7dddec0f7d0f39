import { APP_NETWORK } from '@/_core/data/social/app-network'
import { declareScreens } from '@/_core/navigation/declare-screens'
import { type LoadView, router, type ScreenState } from '@/_core/navigation/router'
import { ModalService } from '@/_core/ui/modal-service'

const read = () => import('./network.read.modal.unplaced.vue')
const repost = () => import('./network.repost.modal.unplaced.vue')

/** A state that shows nothing but a dialog, and gives way to the one above it when that closes. */
function modalState(name: string, url: string, view: LoadView): ScreenState {
  const { stateService } = router
  async function open(entriesId: string) {
    const closeByNavigation = () => !stateService.includes(name)
    await ModalService().open({ view, data: { entriesId }, closeByNavigation })
    if (stateService.includes(name)) void stateService.go('^', {}, { relative: name })
  }
  return { name, url, onEnter: (change) => void open(change.params().entriesId) }
}

/**
 * Lets a screen read and repost entries of the active network in dialogs, each with an address.
 * `isNetworkMissed`: the screen's own address names no network.
 */
export function setModalState(state: string, isNetworkMissed = false) {
  const inNetwork = isNetworkMissed ? '/{networkId:Network}' : ''
  const params = isNetworkMissed ? { networkId: APP_NETWORK.state.defaultValue } : {}
  declareScreens([
    { ...modalState(`${state}.read`, `${inNetwork}/read/:entriesId`, read), params },
    modalState(`${state}.repost`, '/repost/:entriesId', repost),
    modalState(`${state}.read.repost`, '/repost', repost),
  ])
}
