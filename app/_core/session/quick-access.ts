import { useLifetime } from '../kernel/lifetime'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'
import { Authentication } from './authentication'
import { AUTHENTICATION } from './authentication-constants'
import { decrypt, encrypt } from './pass-phrase-cipher'

/** What a hub's app keeps on the device of each user who was asked for a code. */
interface QuickAccessRecord {
  /** false: the user wants none. */
  hasQuickAccess: boolean
  lastAccess: string
  /** The scramble, encrypted with the code: whoever can read it knows the code. */
  token: string | null
  scramble: string | null
  /** Wrong codes since the last right one; kept, so that a restart gives no new ones. */
  tries: number
}

const quickAccessTries = 3
/** In milliseconds, between two notes that the user is still there. */
const heartbeat = 60_000
export const QUICK_ACCESS_PATTERN = /^\d{6}$/

type Operation = 'CREATE' | 'DESTROY' | 'VALIDATE'
/** Why a code was not taken: a translation key, and of a wrong one which try it was, such as "1/3". */
export interface CodeRefusal {
  error: string
  tries?: string
}

const refusal = (operation: Operation, error: string): CodeRefusal => ({
  error: `AUT.FEEDBACK.QUICK_ACCESS.${operation}.ERROR.${error}`,
})

/** A code of six digits that locks the session on the device. What is refused throws a `CodeRefusal`. */
export const QuickAccess = service('QuickAccess', () => {
  const userName = () => deviceStorage.getItem(AUTHENTICATION.localStorage.login)
  const storageKey = () =>
    `${Authentication().getOptions().storagePrefix}-authentication-quickAccess`

  const readRecords = (): Record<string, QuickAccessRecord | undefined> =>
    JSON.parse(deviceStorage.getItem(storageKey()) ?? '{}')

  function readRecord() {
    const name = userName()
    return name && Authentication().getOptions().hasQuickAccess ? readRecords()[name] : undefined
  }

  const updateQuickAccess = (record?: QuickAccessRecord) =>
    deviceStorage.setItem(
      storageKey(),
      JSON.stringify({ ...readRecords(), [userName() ?? '']: record }),
    )

  const newRecord = (changes?: Partial<QuickAccessRecord>): QuickAccessRecord => ({
    hasQuickAccess: false,
    lastAccess: new Date().toISOString(),
    token: null,
    scramble: null,
    tries: 0,
    ...changes,
  })

  /** The record that the code opens. After too many wrong ones the session is over. */
  function open(operation: Operation, code: string): QuickAccessRecord {
    const record = readRecord()
    if (!record?.token) throw refusal(operation, 'NOT_CREATED')
    if (!QUICK_ACCESS_PATTERN.test(code)) throw refusal(operation, 'NOT_VALID')
    if (decryptQuickAccess(record, code)) return record

    const tries = record.tries + 1
    updateQuickAccess({ ...record, tries })
    if (tries >= quickAccessTries) {
      Authentication().logOut(true)
      throw refusal(operation, 'BLOCK')
    }
    throw { ...refusal(operation, 'NOT_MATCH'), tries: `${tries}/${quickAccessTries}` }
  }

  const beats = useLifetime()

  function quickAccessTimeout() {
    const record = Authentication().getToken() ? readRecord() : undefined
    if (!record?.hasQuickAccess) return void beats.renew()
    updateQuickAccess({ ...record, lastAccess: new Date().toISOString() })
  }

  return {
    /** Keeps `lastAccess` up to date, for as long as a user with a code is signed in. */
    watchQuickAccess() {
      const beating = beats.renew()
      if (!readRecord()?.hasQuickAccess) return
      const timer = setInterval(quickAccessTimeout, heartbeat)
      beating.onEnd(() => clearInterval(timer))
    },

    /** The current user has a code. */
    userHasQuickAccess: () => Boolean(readRecord()?.hasQuickAccess),
    /** The current user was never asked whether they want one. */
    isUndecided: () =>
      Authentication().getOptions().hasQuickAccess && Boolean(userName()) && !readRecord(),

    create(code: string, confirmToken: string) {
      const isMatch = QUICK_ACCESS_PATTERN.test(code) && code === confirmToken
      if (!isMatch) throw refusal('CREATE', 'NOT_MATCH')
      const record = readRecord()
      if (record?.token && !decryptQuickAccess(record, code)) {
        Authentication().logOut(true)
        throw refusal('CREATE', 'OVERWRITE_FORBIDDEN')
      }
      const scramble = base64EncodeUnicode(userName()!)
      const token = encrypt(scramble, code)
      updateQuickAccess(newRecord({ hasQuickAccess: true, scramble, token }))
      Authentication().lock(code)
    },

    skip() {
      updateQuickAccess(newRecord())
      Authentication().lock()
    },

    destroy(code: string) {
      open('DESTROY', code)
      // While the app is locked, the token is in no other place than behind the code.
      Authentication().unlock(code)
      updateQuickAccess()
      Authentication().lock()
    },

    validate(code: string) {
      const record = open('VALIDATE', code)
      updateQuickAccess({ ...record, lastAccess: new Date().toISOString(), tries: 0 })
      Authentication().unlock(code)
    },
  }
})

const base64EncodeUnicode = (text: string) =>
  btoa(String.fromCharCode(...new TextEncoder().encode(text)))

/** Whether the code is the one with which the record was made. */
function decryptQuickAccess({ token, scramble }: QuickAccessRecord, code: string) {
  try {
    return decrypt(token ?? '', code) === scramble
  } catch {
    return false
  }
}
