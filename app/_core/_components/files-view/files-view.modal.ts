import { fetchLater } from '../../kernel/fetch-later'

export const loadFilesView = () => import('./files-view.modal.mobile.vue')
fetchLater(loadFilesView)
