import type { NetworkAttachment } from '@/_core/data/records/network-entry'
import type { NetworkEntry } from '@/_core/data/social/types'
import { fetchLater } from '@/_core/kernel/fetch-later'

export interface ViewerData {
  /** The attachment that the viewer shows first. */
  item: NetworkAttachment
  items: NetworkAttachment[]
  entry?: NetworkEntry
  hasCreateComments?: boolean
}

export const loadViewer = () => import('./network-attachments-view.modal.mobile.vue')
fetchLater(loadViewer)
