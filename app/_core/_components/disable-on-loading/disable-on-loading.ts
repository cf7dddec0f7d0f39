import { watchEffect, type Directive } from 'vue'
import { UI } from '../../ui/ui'

const endings = new WeakMap<HTMLElement, () => void>()

/**
 * Keeps a button from being pressed while requests are under way: `<ion-button v-disable-on-loading>`.
 * With a reason of its own as well, bind it: `:disabled="!isEdited || UI().isLoading()"`.
 */
export const vDisableOnLoading: Directive<HTMLElement & { disabled: boolean }> = {
  mounted(button) {
    const end = watchEffect(() => (button.disabled = UI().isLoading()))
    endings.set(button, end)
  },
  unmounted: (button) => endings.get(button)?.(),
}
