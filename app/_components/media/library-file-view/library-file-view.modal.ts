import { prefetch } from '@/_core/kernel/prefetch'

/**
 * Loads the modal that shows a file with its details from the library. Passed to `FilesView` as the option
 * `modal`.
 */
export const loadLibraryView = () => import('./library-file-view.modal.mobile.vue')
prefetch(loadLibraryView)
