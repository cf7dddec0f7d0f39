import { createApp } from 'vue'
import { afterEach, beforeEach, vi } from 'vitest'
import { resetServices } from '../kernel/service'
import AppLayers from './app-layers.vue'

/** Mounts an empty page before each test of a file, on which message boxes and dialogs can open. */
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
