import { reactive } from 'vue'

const pending = reactive(new Set<object>())

/** Whether a record or list has a running request of its own. Reactive, so that screens can show it. */
export const isPending = (subject: object) => pending.has(subject)

export async function whilePending<T>(subject: object, request: Promise<T>): Promise<T> {
  pending.add(subject)
  try {
    return await request
  } finally {
    pending.delete(subject)
  }
}
