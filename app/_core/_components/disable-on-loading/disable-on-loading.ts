import { watchEffect, type Directive } from 'vue'
import { UI } from '../../ui/ui'

const stopFunctions = new WeakMap<HTMLElement, () => void>()

/**
 * Disables a button while requests are running: `<ion-button v-disable-on-loading>`. If there are other
 * reasons to disable it, use a binding instead: `:disabled="!isEdited || UI().isLoading()"`.
 */
export const vDisableOnLoading: Directive<HTMLElement & { disabled: boolean }> = {
  mounted(button) {
    const stop = watchEffect(() => (button.disabled = UI().isLoading()))
    stopFunctions.set(button, stop)
  },
  unmounted: (button) => stopFunctions.get(button)?.(),
}
