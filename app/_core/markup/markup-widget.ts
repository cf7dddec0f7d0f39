import {
  camelize,
  type Component,
  computed,
  defineComponent,
  h,
  provide,
  ref,
  shallowRef,
  type Slot,
  watch,
} from 'vue'
import { useErrorBoundary } from '../reports/use-error-boundary'
import { wrapsHost } from './wraps-host'
import { widgetContextKey } from './portal-widget'
import { readBoolean } from './read-input'
import { runInPage } from './run-in-page'
import { fetchView, type Widget } from './widget'
import { type Attributes, inputsFor } from './widget-inputs'

interface Inputs {
  widget: Widget
  /** The widget's attributes as the page wrote them, with expressions that are not evaluated yet. */
  attributes: Attributes
  /** The names that expressions in the widget's attributes can use. */
  names: object
  /**
   * The tag of the element that names the widget in an attribute or class. The slot `hostElement` renders
   * this element, even if the widget is missing.
   */
  tag?: string
}

const inputNames: (keyof Inputs)[] = ['widget', 'attributes', 'names', 'tag']

/** Renders a widget on a page of the hub. A widget that throws an error is left out. */
export const MarkupWidget = defineComponent(
  (props: Inputs, { slots }) => {
    const { widget, attributes, tag } = props
    const view = shallowRef<Component>()
    // A widget that was loaded before is shown immediately.
    if (widget.view) view.value = widget.view
    else {
      fetchView(widget).then(
        (fetched) => (view.value = fetched),
        // Loading can fail offline. The page is then shown without the widget.
        () => undefined,
      )
    }

    const { before, after } = slots
    provide(widgetContextKey, {
      before,
      after,
      attributes,
      isOnButton: tag === 'button',
      run: (attribute, locals) => runInPage(attributes[attribute] ?? '', props.names, locals),
      isHidden: () =>
        'hide-default' in attributes && !!readBoolean(attributes['hide-default']!, props.names),
    })

    const inputs = computed(() =>
      view.value ? inputsFor(view.value, attributes, props.names) : {},
    )
    const isMissing = (name: string) => name in inputs.value && inputs.value[name] === undefined
    const lacksInput = () => Object.keys(attributes).map(camelize).some(isMissing)
    const hasFailed = ref(false)
    useErrorBoundary('widget', () => (hasFailed.value = true), lacksInput)
    // Render a widget that failed once more when its inputs are complete: another widget may have had to
    // load them first.
    watch(lacksInput, () => (hasFailed.value = false))

    const renderView = (view: Component, content?: Slot) =>
      h(view, inputs.value, {
        default: (slotProps?: { names?: object }) => content?.({ added: slotProps?.names }),
      })

    return () => {
      const { default: content, hostElement } = slots
      const shownView = hasFailed.value ? undefined : view.value
      if (!hostElement || !tag) return shownView && renderView(shownView, content)
      const element = () => hostElement({ content: content?.({}) })
      if (!shownView) return element()
      if (wrapsHost(tag, shownView)) return renderView(shownView, element)
      return hostElement({ content: renderView(shownView, content) })
    }
  },
  { props: inputNames },
)
