import { fetchLater } from '@/_core/kernel/fetch-later'

/**
 * Loads the modal that shows a file with its details from the library. Passed to `FilesView` as the option
 * `modal`.
 */
export const loadLibraryView = () => import('./library-file-view.modal.mobile.vue')
fetchLater(loadLibraryView)
