/**
 * The components of the screen kit that the app uses. Each is registered by name, so that nothing
 * else of the kit is loaded.
 */
import { initialize } from '@ionic/core/components'
import { defineCustomElement as ionButton } from '@ionic/core/components/ion-button.js'
import { defineCustomElement as ionContent } from '@ionic/core/components/ion-content.js'
import { firstContent } from '../navigation/after-change'

/** Chooses the look of the phone's platform; before the first component. */
initialize({ animated: !matchMedia('(prefers-reduced-motion)').matches })

ionButton()
ionContent()

// It draws nothing, and fetches half a dozen aids for taps and keyboards: the first screen goes first.
firstContent()
  .then(() => import('@ionic/core/components/ion-app.js'))
  .then(({ defineCustomElement }) => defineCustomElement())
  .catch(() => undefined)
