import { Rejection } from '@uirouter/core'
import { type App, defineAsyncComponent } from 'vue'
import { HttpFailure } from '@/_core/http/request'
import { fetchLater } from '@/_core/kernel/fetch-later'
import { failedViewKey } from '@/_core/navigation/ui-view'
import { reportFault } from '@/_core/reports/report-fault'
import { Dismissed } from '@/_core/ui/dismissed'

const loadFailedView = () => import('./failed-view.vue')

/** Whether an error is no bug, or has been reported by the HTTP client or the router already. */
const isExpected = (error: unknown) =>
  [Dismissed, HttpFailure, Rejection].some((kind) => error instanceof kind)

/**
 * Provides the error card for views that fail, and reports errors that no row, widget or screen has caught.
 */
export function catchFaults(app: App) {
  app.provide(failedViewKey, defineAsyncComponent(loadFailedView))
  fetchLater(loadFailedView)
  app.config.errorHandler = (error) => isExpected(error) || reportFault(error, 'app')
}
