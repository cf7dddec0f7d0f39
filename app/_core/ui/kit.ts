/**
 * The components of the screen kit that the app uses. Each is registered by name, so that nothing
 * else of the kit is loaded.
 */
import { initialize } from '@ionic/core/components'
import { defineCustomElement as ionApp } from '@ionic/core/components/ion-app.js'
import { defineCustomElement as ionButton } from '@ionic/core/components/ion-button.js'
import { defineCustomElement as ionContent } from '@ionic/core/components/ion-content.js'

/** Chooses the look of the phone's platform; before the first component. */
initialize({ animated: !matchMedia('(prefers-reduced-motion)').matches })

for (const define of [ionApp, ionButton, ionContent]) define()
