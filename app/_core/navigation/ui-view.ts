import type { ViewContext } from '@uirouter/core'
import {
  defineComponent,
  h,
  inject,
  type InjectionKey,
  onBeforeUnmount,
  provide,
  shallowRef,
} from 'vue'
import { router, type ScreenView } from './router'

interface Place {
  /** The names of the slots from the page's root down to here. */
  path: string
  /** The state whose view stands in the slot. */
  state?: ViewContext
}

const placeKey: InjectionKey<Place> = Symbol('place of the surrounding view')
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

    // A screen that is entered anew is built anew: it has a new id, also when its view is the same.
    return () => view.value?.component && h(view.value.component, { key: view.value.$id })
  },
})
