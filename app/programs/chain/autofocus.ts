import type { Directive } from 'vue'

/** Focuses a field after a delay, when the loading overlay of the previous question has gone. */
export const vAutofocus: Directive<HTMLElement> = {
  mounted: (field) =>
    void setTimeout(() => {
      if (!field.isConnected) return
      field.focus()
      field.click()
    }, 1000),
}
