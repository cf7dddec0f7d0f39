import { fetchLater } from '@/_core/kernel/fetch-later'
import { firstContent } from '@/_core/navigation/after-change'

/** The kit's menu. The first screen goes before it, unless somebody opens one sooner. */
export async function defineMenu() {
  const { defineCustomElement } = await import('@ionic/core/components/ion-menu.js')
  defineCustomElement()
}

firstContent()
  .then(defineMenu)
  .catch(() => fetchLater(defineMenu))
