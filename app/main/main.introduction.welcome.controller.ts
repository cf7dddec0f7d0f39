import { computed } from 'vue'
import { imageAddress } from '@/_core/http/image-address'
import { scope } from '@/_core/kernel/scope'

/** The first screen of a visitor: who the hub is. */
export function MainIntroductionWelcomeController() {
  const hub = computed(() => scope.hub)
  const picture = computed(() => {
    const id = hub.value?.mobileBigSizeImage ?? hub.value?.defaultImage
    return id && imageAddress(id, { width: window.innerWidth })
  })
  return { hub, picture }
}
