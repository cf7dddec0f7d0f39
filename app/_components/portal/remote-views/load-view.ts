import { type Component, defineComponent, h, inject, provide } from 'vue'
import type { Article } from '@/_core/data/records/article'
import { http } from '@/_core/http/client'
import { aRecord } from '@/_core/http/expectations'
import type { LoadView } from '@/_core/navigation/router'
import DynamicElement from '../dynamic-element/dynamic-element.vue'

/**
 * Loads the view of a widget. If `view` is a pair of a URL and a view, loads the hub's page at that URL in
 * its place, and passes the props of the view on to the page. Uses the app's own view if the page can't be
 * loaded, and for the same widget within the page.
 */
export async function loadView(
  view: LoadView | [address: string, packaged: LoadView],
): ReturnType<LoadView> {
  if (!Array.isArray(view)) return view()
  const [address, loadPackaged] = view
  const [markup, packaged] = await Promise.all([readMarkup(address), loadPackaged()])
  if (!markup) return packaged

  const recursionKey = Symbol(address)
  const { props = {} } = packaged.default as Component & { props?: object }
  return {
    default: defineComponent(
      (inputs: object) => {
        if (inject(recursionKey, false)) return () => h(packaged.default, inputs)
        provide(recursionKey, true)
        return () => h(DynamicElement, { markup, vm: inputs })
      },
      { props },
    ),
  }
}

const readMarkup = (address: string) =>
  http.get(address, { expects: aRecord<Article>('content'), skipErrors: [401, 404] }).then(
    ({ data }) => data.content?.content,
    () => undefined,
  )
