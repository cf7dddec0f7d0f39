import type { NetworkAttachment } from '@/_core/data/records/network-entry'
import type { NetworkEntry } from '@/_core/data/social/types'
import { prefetch } from '@/_core/kernel/prefetch'

export interface ViewerData {
  /** The attachment that the viewer shows first. */
  item: NetworkAttachment
  items: NetworkAttachment[]
  entry?: NetworkEntry
  hasCreateComments?: boolean
}

export const loadViewer = () => import('./network-attachments-view.modal.mobile.vue')
prefetch(loadViewer)
