import { fetchLater } from '@/_core/kernel/fetch-later'
import type { Attachment } from '../network-attachments/attachment'

export interface ViewerData {
  /** The one that is shown first. */
  item: Attachment
  items: Attachment[]
}

export const loadViewer = () => import('./network-attachments-view.modal.mobile.vue')
fetchLater(loadViewer)
