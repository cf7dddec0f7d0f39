import type { Feature } from '@/_core/feature'
import { router } from '@/_core/navigation/router'
import { PagePath } from './page-path'
import { pagesStates } from './pages.states'

router.urlService.config.type('PagePath', PagePath)

export const pages: Feature = { states: pagesStates }
