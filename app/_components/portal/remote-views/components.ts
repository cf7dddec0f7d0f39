import { type Component, defineComponent, h, nextTick, shallowRef } from 'vue'
import type { PageMarkup } from '@/_core/data/records/page-markup'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { service } from '@/_core/kernel/service'
import { parseHtml } from '@/_core/markup/parse-html'
import { reportFault } from '@/_core/reports/report-fault'
import { sessionService } from '@/_core/session/session-lifetime'
import DynamicElement from '../dynamic-element/dynamic-element.vue'
import { COMPONENTS_CONSTANTS } from './components-constants'

interface CompileOptions {
  /** The name of the widget without its prefix: "footer" for "cavora-footer". */
  slug: string
  /** Loads the hub's page for the widget. Rejects if there is none. */
  template(): Promise<PageMarkup>
  /** The app's own view, which is shown if the hub has no page for the widget. */
  fallback?: Component
  /** Called once the hub's page or the app's own view is mounted. */
  link?(): void
}

/** The time in milliseconds before a cached page is shown, so that the screen around it is rendered first. */
const delay = 500

/** The hub's page for each widget and language. undefined means that the app's own view is shown. */
const KnownViews = sessionService('KnownViews', () => new Map<string, PageMarkup | undefined>())

/** Creates widgets whose view a hub can replace with a page of its own. */
export const Components = service('Components', () => ({
  compile(options?: CompileOptions): Component {
    if (!options) return reportMisuse("Options weren't provided.")
    if (!options.slug) return reportMisuse("option.slug wasn't provided.")
    if (!options.template) return reportMisuse("option.template wasn't provided.")
    return remoteView(options)
  },
}))

function reportMisuse(reason: string) {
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
        (markup) => preventRecursion(markup, slug),
        () => undefined,
      ),
    )
  return known.get(key)
}

function preventRecursion(markup: PageMarkup, slug: string) {
  const { query, ignoreCompile } = COMPONENTS_CONSTANTS
  const page = document.createElement('template')
  page.content.append(parseHtml(markup))
  for (const copy of page.content.querySelectorAll(query.join().replaceAll('%', slug))) {
    copy.setAttribute(ignoreCompile.dash, 'true')
  }
  return page.innerHTML as PageMarkup
}
