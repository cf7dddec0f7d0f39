import { deviceStorage } from '../kernel/storage'

const keyOf = (name: string) => `cache.${name || 'root'}`

/** Whether a screen was ever shown on this device. Such a screen also opens offline. */
export const isStateCached = (name: string) => Number(deviceStorage.getItem(keyOf(name))) > 0

export const setStateCache = (name: string) => deviceStorage.setItem(keyOf(name), '1')
