import { defineComponent, h } from 'vue'
import { APP } from '@/_core/config/app'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { ENVIRONMENT } from '@/_core/config/environment'
import { prefetch } from '@/_core/kernel/prefetch'
import type { Widget, Widgets } from '@/_core/markup/widget'
import { examViews, innerParts } from '../../course/module-exam/exam-views'

const views = import.meta.glob<Awaited<ReturnType<Widget['load']>>>([
  '../../*/*/*.vue',
  '../../../_core/{_components,ui}/*/*.vue',
  '!./*.vue',
  '!**/*.unplaced.*',
])

/** All widgets that the pages of a hub can use, by the names of their folders. */
export const widgets: Widgets = {}
for (const [path, load] of Object.entries(views)) {
  const name = /([^/]+)\/\1(\.mobile)?\.vue$/.exec(path)?.[1]
  if (!name) continue
  widgets[name] = { load }
  prefetch(load)
}
// On the web, a hub can replace the view of the following widgets with a page of its own.
if (APP.platform === APP.platforms.web) {
  for (const page of ['cards-item', 'courses-item', 'webinars-registration']) {
    const { load } = widgets[`cavora-${page}`]!
    const address = `${ENVIRONMENT.api.cavoraV2}/hubs/${DATA_PRELOAD.hubsSlug}/pages/${page}`
    widgets[`cavora-${page}`] = {
      load: async () => (await import('../remote-views/load-view')).loadView([address, load]),
    }
  }
}
// Pages can also use the language switcher under the name `orvane-language-switcher`.
widgets['orvane-language-switcher'] = widgets['cavora-language-switcher']!

// Add the widgets that have no folder of their own. The other widgets are found by the names of their
// folders.
widgets['discussion-argument'] = {
  load: () => import('../../course/discussion-board/discussion-argument-widget.vue'),
}
for (const name of examViews) {
  widgets[name] = {
    async load() {
      const { default: MexPart } = await import('../../course/module-exam/views/mex-part.vue')
      return { default: () => h(MexPart, { name }) }
    },
  }
}
for (const name of innerParts) {
  widgets[name] = {
    async load() {
      const { default: Inner } = await import('../../course/module-exam/views/mex-inner-part.vue')
      const setUp = (inputs: { type?: string }) => () => h(Inner, { name, ...inputs })
      return {
        default: defineComponent(setUp, { props: { type: { type: String, default: undefined } } }),
      }
    },
  }
}
