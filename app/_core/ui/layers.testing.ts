import { createApp } from 'vue'
import { afterEach, beforeEach, vi } from 'vitest'
import { resetServices } from '../kernel/service'
import AppLayers from './app-layers.vue'

/** Gives each test of a file a page without screens, over which boxes and dialogs open. */
export function testLayers() {
  let app: ReturnType<typeof createApp>

  beforeEach(() => {
    app = createApp(AppLayers)
    app.mount(document.body.appendChild(document.createElement('div')))
  })

  afterEach(() => {
    app.unmount()
    document.body.replaceChildren()
    resetServices()
    vi.useRealTimers()
  })
}

export const pressBack = () => document.dispatchEvent(new Event('backbutton'))
