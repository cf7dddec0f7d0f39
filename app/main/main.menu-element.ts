import { prefetch } from '@/_core/kernel/prefetch'
import { firstContent } from '@/_core/navigation/after-change'

/** Loads the menu of the UI kit after the first screen, or earlier if the user opens a menu. */
export async function defineMenu() {
  const { defineCustomElement } = await import('@ionic/core/components/ion-menu.js')
  defineCustomElement()
}

firstContent()
  .then(defineMenu)
  .catch(() => prefetch(defineMenu))
