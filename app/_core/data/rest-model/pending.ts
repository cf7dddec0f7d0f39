import { reactive } from 'vue'

const pending = reactive(new Set<object>())

/**
 * Whether a request that loads, saves or deletes this record or list is running. The result is reactive, so a
 * view can show a spinner while it is true.
 */
export const isPending = (subject: object) => pending.has(subject)

export async function whilePending<T>(subject: object, request: Promise<T>): Promise<T> {
  pending.add(subject)
  try {
    return await request
  } finally {
    pending.delete(subject)
  }
}
