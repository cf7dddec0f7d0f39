import { fetchLater } from '@/_core/kernel/fetch-later'

/** Loads the modal that shows a file with its details from the library. Meant for `modal` of `FilesView`. */
export const loadLibraryView = () => import('./library-file-view.modal.mobile.vue')
fetchLater(loadLibraryView)
