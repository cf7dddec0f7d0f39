import { isRecord } from '../kernel/fields'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'

const storageKey = 'drafts'

interface Owned {
  /** Whose they are. */
  user?: number
  drafts: Record<string, unknown>
}

interface Kept extends Owned {
  /** Those of a session that has ended, until it is known who has come after it. */
  aside?: Owned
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
      const left = kept.aside?.user === user ? kept.aside.drafts : {}
      const isStranger = kept.user !== undefined
      write({ user, drafts: isStranger ? {} : { ...left, ...kept.drafts } })
    }
    return kept.drafts
  }

  function write(next: Kept) {
    kept = next
    if (isEmpty(kept) && !kept.aside) deviceStorage.removeItem(storageKey)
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
    /** Whoever signs in next sees none of them, unless they turn out to be the same. */
    setAside() {
      // As a restart would find them: what was under way in them has ended.
      const { aside, ...last } = read()
      write({ drafts: {}, aside: isEmpty(last) ? aside : last })
    },
    clear: () => write({ drafts: {} }),
  }
})

const isEmpty = ({ drafts }: Owned) => Object.keys(drafts).length === 0

function read(): Kept {
  try {
    const stored: unknown = JSON.parse(deviceStorage.getItem(storageKey) ?? '')
    if (isRecord(stored) && isRecord(stored.drafts)) return stored as unknown as Kept
  } catch {
    // Nothing was kept, or nothing that can be read.
  }
  return { drafts: {} }
}
