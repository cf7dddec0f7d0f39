import { isRecord } from '../kernel/fields'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'

const storageKey = 'drafts'

interface Kept {
  /** Whose they are. */
  user?: number
  drafts: Record<string, unknown>
}

/**
 * What a user has typed and not sent yet. It outlives the screen and the run of the app, and a session
 * that was lost; the user's own log-out takes it away.
 */
export const Drafts = service('Drafts', () => {
  let kept = read()

  /** The drafts of the one who is signed in; whoever else had some loses them now. */
  function own() {
    const user = scope.user?.id
    if (user !== undefined && kept.user !== user) {
      const isStranger = kept.user !== undefined
      write({ user, drafts: isStranger ? {} : kept.drafts })
    }
    return kept.drafts
  }

  function write(next: Kept) {
    kept = next
    if (Object.keys(kept.drafts).length === 0) deviceStorage.removeItem(storageKey)
    else deviceStorage.setItem(storageKey, JSON.stringify(kept))
  }

  return {
    /** Nothing, when there is no draft of that name. */
    read: (name: string) => own()[name],
    keep: (name: string, draft: unknown) => write({ ...kept, drafts: { ...own(), [name]: draft } }),
    /** It was sent, or the user gave it up. */
    drop(name: string) {
      const { [name]: _, ...others } = own()
      write({ ...kept, drafts: others })
    },
    clear: () => write({ drafts: {} }),
  }
})

function read(): Kept {
  try {
    const stored: unknown = JSON.parse(deviceStorage.getItem(storageKey) ?? '')
    if (isRecord(stored) && isRecord(stored.drafts)) return stored as unknown as Kept
  } catch {
    // Nothing was kept, or nothing that can be read.
  }
  return { drafts: {} }
}
