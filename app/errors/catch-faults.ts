import { Rejection } from '@uirouter/core'
import { type App, defineAsyncComponent } from 'vue'
import { HttpFailure } from '@/_core/http/request'
import { fetchLater } from '@/_core/kernel/fetch-later'
import { failedViewKey } from '@/_core/navigation/ui-view'
import { reportFault } from '@/_core/reports/report-fault'
import { Dismissed } from '@/_core/ui/dismissed'

const loadFailedView = () => import('./failed-view.vue')

/** No fault of the app, or one that the client or the router has told of. */
const isExpected = (error: unknown) =>
  [Dismissed, HttpFailure, Rejection].some((kind) => error instanceof kind)

/** Gives screens their error card, and reports what no row, widget or screen has kept to itself. */
export function catchFaults(app: App) {
  app.provide(failedViewKey, defineAsyncComponent(loadFailedView))
  fetchLater(loadFailedView)
  app.config.errorHandler = (error) => isExpected(error) || reportFault(error, 'app')
}
