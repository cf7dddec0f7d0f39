import { createApp } from 'vue'
import App from './app.vue'
import { features } from './app'
import { startFeatures } from './_core/feature'
import { preloadViews } from './_core/navigation/preload-views'
import { applyTheme } from './_core/ui/theme'
import '@ionic/core/css/core.css'
import '@ionic/core/css/normalize.css'
import '@ionic/core/css/structure.css'
import '@ionic/core/css/typography.css'
import { catchFaults } from './errors/catch-faults'
import { runBasics } from './main/start.basics'
import { useStart } from './main/start'
import '../styles/own-icons.css'
import '../styles/app.css'
import '../styles/bars.css'
import '../styles/buttons.css'
import '../styles/fields.css'
import '../styles/pieces.css'

applyTheme()
runBasics()
startFeatures(features)
preloadViews()

const start = useStart()
void start.open()
// Once the hub has been asked for: the page is built while the answer is on its way.
setTimeout(() => createApp(App, { start }).use(catchFaults).mount('#app'))
