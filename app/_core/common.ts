/**
 * What nearly every screen needs, under one name: `import * as Common from '@/_core/common'`. Who
 * needs one thing of it imports that from where it lives.
 */
export { APP } from './config/app'
export { CONFIG } from './config/config'
export { isoStringDateToDate } from './dates/iso-string-date-to-date'
export { hasShell } from './device/shell'
export { paginationHeaderToObject } from './http/pagination'
export { I18n } from './i18n/i18n'
export { scope } from './kernel/scope'
export { htmlToPlainText } from './markup/html-to-plain-text'
export { router } from './navigation/router'
export { AppToast } from './ui/app-toast'
export { Popup } from './ui/popup'
export { UI } from './ui/ui'
