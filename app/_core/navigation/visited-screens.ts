const keyOf = (name: string) => `cache.${name || 'root'}`

/** Whether a screen was ever shown on this device: then it opens off line too. */
export const isStateCached = (name: string) => Number(localStorage.getItem(keyOf(name))) > 0

export const setStateCache = (name: string) => localStorage.setItem(keyOf(name), '1')
