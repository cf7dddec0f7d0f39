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
import { containFaults } from '../reports/contain-faults'
import { currentScreen, router, type ScreenView } from './router'

interface Place {
  /** The names of the slots from the page's root down to here. */
  path: string
  /** The state whose view stands in the slot. */
  state?: ViewContext
}

const placeKey: InjectionKey<Place> = Symbol('place of the surrounding view')
/** The app provides what stands in a slot whose view cannot be drawn; it gets the slot's `name`. */
export const failedViewKey: InjectionKey<Component> = Symbol('in place of a view that has failed')

let lastId = 0

/** A slot for the views of screens: `<UiView name="content" />`. */
export const UiView = defineComponent({
  name: 'UiView',
  props: { name: { type: String, default: '$default' } },

  setup({ name }) {
    const parent = inject(placeKey, undefined)
    const place: Place = { path: parent ? `${parent.path}.${name}` : name }
    provide(placeKey, place)

    const view = shallowRef<ScreenView>()
    const leave = router.viewService.registerUIView({
      $type: 'vue',
      id: ++lastId,
      name,
      fqn: place.path,
      creationContext: parent?.state ?? router.stateRegistry.root(),
      config: undefined as never,
      configUpdated(next: ScreenView | undefined) {
        place.state = next?.viewDecl.$context
        view.value = next
      },
    })
    onBeforeUnmount(leave)

    const failedView = inject(failedViewKey, undefined)
    const hasFailed = shallowRef(false)
    containFaults('screen', () => (hasFailed.value = true))
    // Also a view that stays around the next screen gets another try.
    watch(currentScreen, () => (hasFailed.value = false))

    return () => {
      if (hasFailed.value) return failedView && h(failedView, { name })
      // A screen that is entered anew is built anew: it has a new id, also when its view is the same.
      return view.value?.component && h(view.value.component, { key: view.value.$id })
    }
  },
})
