import { Rejection } from '@uirouter/core'
import { type App, defineAsyncComponent } from 'vue'
import { HttpFailure } from '@/_core/http/request'
import { prefetch } from '@/_core/kernel/prefetch'
import { failedViewKey } from '@/_core/navigation/ui-view'
import { reportFault } from '@/_core/reports/report-fault'
import { Dismissed } from '@/_core/ui/dismissed'

const loadFailedView = () => import('./failed-view.vue')

/**
 * Whether an uncaught error needs no report: the user has closed a dialog, or the HTTP client or the router
 * has reported the error already.
 */
const isExpected = (error: unknown) =>
  [Dismissed, HttpFailure, Rejection].some((kind) => error instanceof kind)

/**
 * Shows an error card in place of a view that can't be rendered, and reports the errors of components that no
 * other part of the app has caught.
 */
export function catchFaults(app: App) {
  app.provide(failedViewKey, defineAsyncComponent(loadFailedView))
  prefetch(loadFailedView)
  app.config.errorHandler = (error) => isExpected(error) || reportFault(error, 'app')
}
