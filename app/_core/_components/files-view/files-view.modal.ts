import { fetchLater } from '../../navigation/fetch-later'

export const loadFilesView = () => import('./files-view.modal.mobile.vue')
fetchLater(loadFilesView)
