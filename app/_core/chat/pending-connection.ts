import { ref } from 'vue'

/**
 * True until the app makes its own first attempt to connect the chat, which follows the first screen.
 * This is a module of its own because `Chat` is not loaded by then.
 */
export const isConnectionPending = ref(false)
