import { reactive } from 'vue'

const pending = reactive(new Set<object>())

/** Whether a request of a record or list itself is under way; screens follow it. */
export const isPending = (subject: object) => pending.has(subject)

export async function whilePending<T>(subject: object, request: Promise<T>): Promise<T> {
  pending.add(subject)
  try {
    return await request
  } finally {
    pending.delete(subject)
  }
}
