/**
 * Registers the components of the UI kit that nearly every screen uses. Each is imported by name, so that no
 * other part of the kit is loaded.
 */
import { initialize } from '@ionic/core/components'
import { defineCustomElement as ionButton } from '@ionic/core/components/ion-button.js'
import { defineCustomElement as ionContent } from '@ionic/core/components/ion-content.js'
import { firstContent } from '../navigation/after-change'

/** Chooses the look of the phone's platform. Must run before the first component is registered. */
initialize({ animated: !matchMedia('(prefers-reduced-motion)').matches })

ionButton()
ionContent()

// Load `ion-app` after the first screen, because it shows nothing itself. It loads several helpers for
// taps and the keyboard.
firstContent()
  .then(() => import('@ionic/core/components/ion-app.js'))
  .then(({ defineCustomElement }) => defineCustomElement())
  .catch(() => undefined)
