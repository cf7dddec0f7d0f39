import { type Component, defineComponent, h, nextTick, shallowRef } from 'vue'
import type { PageMarkup } from '@/_core/data/records/page-markup'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { service } from '@/_core/kernel/service'
import { parseHtml } from '@/_core/markup/parse-html'
import { reportFault } from '@/_core/reports/report-fault'
import { userService } from '@/_core/session/session-lifetime'
import DynamicElement from '../dynamic-element/dynamic-element.vue'
import { COMPONENTS_CONSTANTS } from './components-constants'

interface CompileOptions {
  /** "footer" for the widget "cavora-footer". */
  slug: string
  /** Fetches the hub's view of the widget; fails where there is none. */
  template(): Promise<PageMarkup>
  /** The app's own view. */
  fallback?: Component
  /** Runs once either of them stands. */
  link?(): void
}

/** In milliseconds: a view that is known follows the page that holds it. */
const delay = 500

/** What the hub has for each widget, in each language; nothing where the app's own view stands. */
const KnownViews = userService('KnownViews', () => new Map<string, PageMarkup | undefined>())

/** Lets a hub write the view of a widget itself. */
export const Components = service('Components', () => ({
  compile(options?: CompileOptions): Component {
    if (!options) return refuse("Options weren't provided.")
    if (!options.slug) return refuse("option.slug wasn't provided.")
    if (!options.template) return refuse("option.template wasn't provided.")
    return remoteView(options)
  },
}))

function refuse(reason: string) {
  reportFault(new Error(`Components.compile(): ${reason}`), 'remote view')
  return () => null
}

const remoteView = (options: CompileOptions) =>
  defineComponent({
    inheritAttrs: false,
    props: { ignoreCompile: Boolean },
    setup({ ignoreCompile }, { attrs }) {
      const lifetime = useLifetime()
      const shown = shallowRef<{ markup?: PageMarkup }>()

      async function show() {
        const markup = ignoreCompile ? undefined : await readView(options)
        shown.value = { markup }
        await nextTick()
        if (!lifetime.isOver) options.link?.()
      }
      void show()

      return () => {
        const markup = shown.value?.markup
        if (markup) return h(DynamicElement, { markup, vm: { ...attrs } })
        return shown.value && options.fallback && h(options.fallback, attrs)
      }
    },
  })

async function readView({ slug, template }: CompileOptions) {
  const known = KnownViews()
  const key = `${slug}.${scope.language}.api`
  if (known.has(key)) await pause(delay)
  else
    known.set(
      key,
      await template().then(
        (markup) => markCopies(markup, slug),
        () => undefined,
      ),
    )
  return known.get(key)
}

function markCopies(markup: PageMarkup, slug: string) {
  const { query, ignoreCompile } = COMPONENTS_CONSTANTS
  const page = document.createElement('template')
  page.content.append(parseHtml(markup))
  for (const copy of page.content.querySelectorAll(query.join().replaceAll('%', slug))) {
    copy.setAttribute(ignoreCompile.dash, 'true')
  }
  return page.innerHTML as PageMarkup
}
