import { prefetch } from '../../kernel/prefetch'

export const loadFilesView = () => import('./files-view.modal.mobile.vue')
prefetch(loadFilesView)
