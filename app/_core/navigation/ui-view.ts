import type { ViewContext } from '@uirouter/core'
import {
  type Component,
  defineComponent,
  h,
  inject,
  type InjectionKey,
  onBeforeUnmount,
  provide,
  shallowRef,
  watch,
} from 'vue'
import { useErrorBoundary } from '../reports/use-error-boundary'
import { currentScreen, router, type ScreenView } from './router'

interface Slot {
  /** The path of the slot: the names of all slots around it and its own name, with dots between them. */
  path: string
  /** The state whose view is shown in the slot. */
  state?: ViewContext
}

const slotKey: InjectionKey<Slot> = Symbol('place of the surrounding view')
/** The component shown in place of a view that fails to render. It gets the slot's `name`. */
export const failedViewKey: InjectionKey<Component> = Symbol('in place of a view that has failed')

let lastId = 0

/** A slot for the views of screens: `<UiView name="content" />`. */
export const UiView = defineComponent({
  name: 'UiView',
  props: { name: { type: String, default: '$default' } },

  setup({ name }) {
    const parent = inject(slotKey, undefined)
    const slot: Slot = { path: parent ? `${parent.path}.${name}` : name }
    provide(slotKey, slot)

    const view = shallowRef<ScreenView>()
    const unregister = router.viewService.registerUIView({
      $type: 'vue',
      id: ++lastId,
      name,
      fqn: slot.path,
      creationContext: parent?.state ?? router.stateRegistry.root(),
      config: undefined as never,
      configUpdated(next: ScreenView | undefined) {
        slot.state = next?.viewDecl.$context
        view.value = next
      },
    })
    onBeforeUnmount(unregister)

    const failedView = inject(failedViewKey, undefined)
    const hasFailed = shallowRef(false)
    useErrorBoundary('screen', () => (hasFailed.value = true))
    // Try to render a failed view again at each transition, because the view of a parent screen stays
    // mounted.
    watch(currentScreen, () => (hasFailed.value = false))

    return () => {
      if (hasFailed.value) return failedView && h(failedView, { name })
      // Use the view's id as key. It changes when a screen is reloaded, so that the same view is mounted
      // again.
      return view.value?.component && h(view.value.component, { key: view.value.$id })
    }
  },
})
