import { createApp } from 'vue'
import App from './app.vue'
import { features } from './app'
import { startFeatures } from './_core/feature'
import { preloadViews } from './_core/navigation/preload-views'
import { applyTheme } from './_core/ui/theme'
import { catchFaults } from './errors/catch-faults'
import { runKitLoading } from './main/start.kit'
import { useStart } from './main/start'
import '../styles'

applyTheme()
runKitLoading()
startFeatures(features)
preloadViews()

const start = useStart()
void start.open()
// Mount the app after the hub was requested, so that it is built while the response is on its way.
setTimeout(() => createApp(App, { start }).use(catchFaults).mount('#app'))
