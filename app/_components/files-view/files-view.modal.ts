import { fetchLater } from '@/_core/navigation/fetch-later'

/** For `modal` of `FilesView`: shows a file with all that a library says about it. */
export const loadLibraryView = () => import('./files-view.modal.mobile.vue')
fetchLater(loadLibraryView)
