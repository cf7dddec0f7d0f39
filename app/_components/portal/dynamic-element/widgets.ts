import { fetchLater } from '@/_core/kernel/fetch-later'
import type { Widget, Widgets } from '@/_core/markup/widget'

const views = import.meta.glob<Awaited<ReturnType<Widget['load']>>>([
  '../../*/*/*.vue',
  '../../../_core/{_components,ui}/*/*.vue',
  '!./*.vue',
  '!**/*.unplaced.vue',
])

/** Every shared widget, by its folder's name: the hub may place any in what it writes. */
export const widgets: Widgets = {}
for (const [path, load] of Object.entries(views)) {
  const name = /([^/]+)\/\1(\.mobile)?\.vue$/.exec(path)?.[1]
  if (!name) continue
  widgets[name] = { load }
  fetchLater(load)
}
// Pages know it by two names.
widgets['orvane-language-switcher'] = widgets['cavora-language-switcher']!
