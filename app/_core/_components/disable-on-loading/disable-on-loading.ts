import { watchEffect, type Directive } from 'vue'
import { UI } from '../../ui/ui'

const endings = new WeakMap<HTMLElement, () => void>()

/**
 * Disables a button while requests are running: `<ion-button v-disable-on-loading>`. If there are other
 * reasons to disable it, use a binding instead: `:disabled="!isEdited || UI().isLoading()"`.
 */
export const vDisableOnLoading: Directive<HTMLElement & { disabled: boolean }> = {
  mounted(button) {
    const end = watchEffect(() => (button.disabled = UI().isLoading()))
    endings.set(button, end)
  },
  unmounted: (button) => endings.get(button)?.(),
}
