/**
 * Collects what nearly every screen needs: `import * as Common from '@/_core/common'`. If you need only one
 * part, import it from its own file.
 */
import { UI } from './ui/ui'

export { APP } from './config/app'
export { CONFIG } from './config/config'
export { createAnswerCache, HandlerRestClientCache } from './data/spare/handler-rest-client-cache'
export { isoStringDateToDate } from './dates/iso-string-date-to-date'
export { hasShell } from './device/shell'
export { paginationHeaderToObject } from './http/pagination'
export { I18n } from './i18n/i18n'
export { scope } from './kernel/scope'
export { htmlToPlainText } from './markup/html-to-plain-text'
export { router } from './navigation/router'
export { AppToast } from './ui/app-toast'
export { Popup } from './ui/popup'
export * from './utilities/page'
export * from './utilities/values'

export { UI }

export const { isLoading, loading, loadingHide, loadingPromise, loadingShow } = UI()
export const { datePicker: datePickerOptions, timePicker: timePickerOptions } = UI().options
