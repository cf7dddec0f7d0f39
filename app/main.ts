import { createApp } from 'vue'
import App from './app.vue'
import { features } from './app'
import { startFeatures } from './_core/feature'
import { preloadViews } from './_core/navigation/preload-views'
import { applyTheme } from './_core/ui/theme'
import './_core/ui/kit'
import '../styles/app.css'

// Beside the start: a screen may stand for a moment without its icons, but not wait for them.
void import('../styles/icons.css')
applyTheme()
startFeatures(features)
preloadViews()
createApp(App).mount('#app')
