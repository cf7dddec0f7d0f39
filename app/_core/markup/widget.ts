import type { Component } from 'vue'
import type { LoadView } from '../navigation/router'

/** A widget of the app, as far as pages of the hub can ask for it. */
export interface Widget {
  load: LoadView
  /** Once it has been fetched. */
  view?: Component
}

/** By their names in markup, such as "cavora-news". */
export type Widgets = Record<string, Widget>

export const fetchView = async (widget: Widget) => (widget.view ??= (await widget.load()).default)
