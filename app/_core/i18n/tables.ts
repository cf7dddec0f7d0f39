import { CONFIG } from '../config/config'
import { joinAddress } from '../http/address'
import { http } from '../http/client'
import { aRecord } from '../http/expectations'
import { reportUnexpected } from '../http/report-unexpected'
import { isRecord } from '../kernel/fields'
import type { Texts } from './english'
import { textsInUse } from './translate'

/**
 * Loads tables of texts from the translation service. A table is named by the end of its URL: "nl", or
 * "nl/academy" for a hub's own version.
 */
export function createTables() {
  const tables = new Map<string, Texts>()
  const loads = new Map<string, Promise<void>>()
  let wanted = ''
  let inUse = ''

  async function load(name: string) {
    const { api, i18n, environment } = CONFIG
    const url = `${joinAddress(api.translate, i18n.appSlug, environment, name)}/`
    // Accept an empty table, because the built-in English texts are shown for all keys that it lacks.
    const { data } = await http.get(url, { expects: aRecord<Texts>(isRecord) })
    const table = { ...tables.get(name), ...data }
    tables.set(name, table)
    if (name !== wanted) return
    textsInUse.value = table
    inUse = name
  }

  return {
    isInUse: (name: string) => name === inUse,

    /**
     * Loads a table of texts, even if it was loaded before, and shows it once it has arrived. If several
     * tables are loading, only the one that was requested last is shown. A failure changes nothing.
     */
    use(name: string): Promise<void> {
      wanted = name
      const running = loads.get(name)
      if (running) return running
      const started = load(name)
        .catch(reportUnexpected)
        .finally(() => loads.delete(name))
      loads.set(name, started)
      return started
    },
  }
}
