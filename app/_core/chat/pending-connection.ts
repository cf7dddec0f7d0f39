import { ref } from 'vue'

/**
 * Whether the app is about to connect the chat for the first time, which it does after the first screen.
 * This is a module of its own because `Chat` is not loaded by then.
 */
export const isConnectionPending = ref(false)
