import { fetchLater } from '@/_core/kernel/fetch-later'

/** For `modal` of `FilesView`: shows a file with all that a library says about it. */
export const loadLibraryView = () => import('./library-file-view.modal.mobile.vue')
fetchLater(loadLibraryView)
