import { reactive } from 'vue'
import { GUIDE_TIPS } from '../config/guide-tips'
import { isRecord } from '../kernel/fields'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'

type GuideTip = typeof GUIDE_TIPS.tips.programsListWelcome

function storedTips() {
  try {
    const stored: unknown = JSON.parse(deviceStorage.getItem(GUIDE_TIPS.storageName)!)
    return isRecord(stored) ? stored : null
  } catch {
    return null
  }
}

/**
 * Remembers which tips the user has closed. A tip that the user has blocked stays closed for good, others
 * only until the next start.
 */
export const GuideTips = service('GuideTips', () => {
  let tips: Record<string, GuideTip> | undefined

  const get = (id: string) => tips?.[id] ?? false
  const store = () => !!tips && deviceStorage.setItem(GUIDE_TIPS.storageName, JSON.stringify(tips))

  return {
    get,
    store,
    init() {
      tips = reactive(storedTips() ?? JSON.parse(JSON.stringify(GUIDE_TIPS.tips)))
      store()
    },
    /**
     * Updates a tip, but only those of its fields whose present value is truthy. If the tip is blocked,
     * all tips are stored on the device.
     */
    update(id: string, data: unknown) {
      const tip = get(id)
      if (!tip) return false
      if (!isRecord(data)) return undefined
      for (const [name, value] of Object.entries(tip)) {
        if (value && name in data) Object.assign(tip, { [name]: data[name] })
      }
      if (tip.isBlocked) store()
      return tip
    },
  }
})
