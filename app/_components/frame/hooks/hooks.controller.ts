import { type Ref, shallowRef } from 'vue'
import { HubsHooks } from '@/_core/data/cavora-v2'
import type { HubHook } from '@/_core/data/records/hub-hook'
import { inBackground } from '@/_core/http/http-queue'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { phoneHooks } from './hook-rules'

export function HooksComponentController(hubsSlug: string, hasHooks: Ref<boolean | undefined>) {
  const lifetime = useLifetime()
  const items = shallowRef<HubHook[]>([])

  async function load() {
    // If the hub's links cannot be loaded, leave `hasHooks` as it is, so that the dashboard still shows the
    // app's own links.
    const hooks = await HubsHooks.query({ hubsSlug }).catch(reportUnexpected)
    if (!hooks || lifetime.isOver) return
    items.value = phoneHooks(hooks)
    hasHooks.value = items.value.length > 0
  }
  void load()
  listen('changes:missed', () => inBackground(load()))

  return { items }
}
