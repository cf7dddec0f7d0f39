import { APP_NETWORK } from '@/_core/data/social/app-network'
import { declareScreens } from '@/_core/navigation/declare-screens'
import { type LoadView, router, type ScreenState } from '@/_core/navigation/router'
import { ModalService } from '@/_core/ui/modal-service'

const read = () => import('./network.read.modal.unplaced.vue')
const repost = () => import('./network.repost.modal.unplaced.vue')

/**
 * Creates a state that only opens a dialog. When the dialog closes, the router returns to the parent state.
 */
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
 * Adds router states to a screen that open an entry of the active network, or the form to share it, in a
 * dialog. Pass true for `isNetworkMissed` if the URL of the screen does not name a network.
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
