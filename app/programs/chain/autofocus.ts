import type { Directive } from 'vue'

/** Gives a field the focus once the overlay of the step before has gone. */
export const vAutofocus: Directive<HTMLElement> = {
  mounted: (field) =>
    void setTimeout(() => {
      if (!field.isConnected) return
      field.focus()
      field.click()
    }, 1000),
}
