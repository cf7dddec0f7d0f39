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
import { containFaults } from '../reports/contain-faults'
import { isWithin } from './carrier'
import { surroundingsKey } from './portal-widget'
import { readSwitch } from './read-input'
import { runInPage } from './run-in-page'
import { fetchView, type Widget } from './widget'
import { type Attributes, inputsFor } from './widget-inputs'

interface Inputs {
  widget: Widget
  /** As the page wrote them. */
  attributes: Attributes
  /** What their expressions can use. */
  names: object
  /** Of the element that carries it. The slot `carrier` draws that, and shows without the widget too. */
  tag?: string
}

const inputNames: (keyof Inputs)[] = ['widget', 'attributes', 'names', 'tag']

/** A widget that a page of the hub asks for. One that fails is left out. */
export const MarkupWidget = defineComponent(
  (props: Inputs, { slots }) => {
    const { widget, attributes, tag } = props
    const view = shallowRef<Component>()
    // One that was fetched before stands at once.
    if (widget.view) view.value = widget.view
    else {
      fetchView(widget).then(
        (fetched) => (view.value = fetched),
        // Off line it may be missing: the page is shown without it.
        () => undefined,
      )
    }

    const { before, after } = slots
    provide(surroundingsKey, {
      before,
      after,
      attributes,
      isOnButton: tag === 'button',
      run: (attribute, locals) => runInPage(attributes[attribute] ?? '', props.names, locals),
      isHidden: () =>
        'hide-default' in attributes && !!readSwitch(attributes['hide-default']!, props.names),
    })

    const inputs = computed(() =>
      view.value ? inputsFor(view.value, attributes, props.names) : {},
    )
    const isMissing = (name: string) => name in inputs.value && inputs.value[name] === undefined
    const lacksInput = () => Object.keys(attributes).map(camelize).some(isMissing)
    const isLeftOut = ref(false)
    containFaults('widget', () => (isLeftOut.value = true), lacksInput)
    // It may have wanted what another widget had still to read.
    watch(lacksInput, () => (isLeftOut.value = false))

    const draw = (view: Component, content?: Slot) =>
      h(view, inputs.value, {
        default: (offered?: { names?: object }) => content?.({ added: offered?.names }),
      })

    return () => {
      const { default: content, carrier } = slots
      const drawn = isLeftOut.value ? undefined : view.value
      if (!carrier || !tag) return drawn && draw(drawn, content)
      const element = () => carrier({ content: content?.({}) })
      if (!drawn) return element()
      if (isWithin(tag, drawn)) return draw(drawn, element)
      return carrier({ content: draw(drawn, content) })
    }
  },
  { props: inputNames },
)
