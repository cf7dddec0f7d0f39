import { createApp } from 'vue'
import App from './app.vue'
import { features } from './app'
import { startFeatures } from './_core/feature'
import { afterDrawing } from './_core/kernel/pause'
import { firstScreen } from './_core/navigation/after-change'
import { preloadViews } from './_core/navigation/preload-views'
import { applyTheme } from './_core/ui/theme'
import '@ionic/core/css/core.css'
import '@ionic/core/css/normalize.css'
import '@ionic/core/css/structure.css'
import '@ionic/core/css/typography.css'
import { catchFaults } from './errors/catch-faults'
import { runBasics } from './main/start.basics'
import { useStart } from './main/start'
import '../styles/app.css'
import '../styles/bars.css'
import '../styles/buttons.css'
import '../styles/fields.css'
import '../styles/pieces.css'

applyTheme()
runBasics()
startFeatures(features)
preloadViews()
// A screen may stand for a moment without its icons, but not wait for two thousand of them to be read.
void firstScreen()
  .then(afterDrawing)
  .then(() => import('../styles/icons.css'))
  .catch(() => undefined)

const start = useStart()
void start.open()
// Once the hub has been asked for: the page is built while the answer is on its way.
setTimeout(() => createApp(App, { start }).use(catchFaults).mount('#app'))
