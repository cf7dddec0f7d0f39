import type { Component } from 'vue'
import type { LoadView } from '../navigation/router'

/** A widget that pages of the hub can use. */
export interface Widget {
  load: LoadView
  /** The widget's component, once it has been loaded. */
  view?: Component
}

/** Widgets by their names in markup, such as "cavora-news". */
export type Widgets = Record<string, Widget>

export const fetchView = async (widget: Widget) => (widget.view ??= (await widget.load()).default)
