import { useLifetime } from '../kernel/lifetime'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'
import { Authentication } from './authentication'
import { AUTHENTICATION } from './authentication-constants'
import { decrypt, encrypt } from './pass-phrase-cipher'

/**
 * What the device stores about a user's quick-access code. There is no such record if the app has never
 * offered the user a code.
 */
interface QuickAccessRecord {
  /** Whether the user has set a quick-access code. False if they have declined it. */
  hasQuickAccess: boolean
  lastAccess: string
  /**
   * The text in `scramble`, encrypted with the quick-access code. A code is right if it decrypts this to the
   * same text.
   */
  token: string | null
  scramble: string | null
  /**
   * The number of wrong attempts since the code was last entered correctly. It is stored so that a restart of
   * the app doesn't reset it.
   */
  tries: number
}

const quickAccessTries = 3
/** The interval in milliseconds at which the time of the user's last access is stored. */
const heartbeat = 60_000
export const QUICK_ACCESS_PATTERN = /^\d{6}$/

type Operation = 'CREATE' | 'DESTROY' | 'VALIDATE'
/**
 * The error if a quick-access code is rejected. `error` is the translation key of the message. `tries` is the
 * number of wrong attempts, such as "1/3".
 */
export interface CodeRefusal {
  error: string
  tries?: string
}

const refusal = (operation: Operation, error: string): CodeRefusal => ({
  error: `AUT.FEEDBACK.QUICK_ACCESS.${operation}.ERROR.${error}`,
})

/**
 * Manages the quick-access code: six digits that a user can set to lock their session on this device.
 * Functions throw a `CodeRefusal` if they reject a code.
 */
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

  /**
   * Checks a quick-access code and returns the user's stored record. Throws if the code is wrong, and signs
   * the user out after too many attempts.
   */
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
    /**
     * Starts to store the time of the user's last access at regular intervals, until they sign out. Does
     * nothing for users without a quick-access code.
     */
    watchQuickAccess() {
      const beating = beats.renew()
      if (!readRecord()?.hasQuickAccess) return
      const timer = setInterval(quickAccessTimeout, heartbeat)
      beating.onEnd(() => clearInterval(timer))
    },

    /** Whether the current user has set a quick-access code. */
    userHasQuickAccess: () => Boolean(readRecord()?.hasQuickAccess),
    /** Whether the app still has to offer the current user a quick-access code. */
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
      // Unlock the session before the code is deleted: the stored token can only be decrypted with it.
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

/** Whether a quick-access code is the one that the user has set. */
function decryptQuickAccess({ token, scramble }: QuickAccessRecord, code: string) {
  try {
    return decrypt(token ?? '', code) === scramble
  } catch {
    return false
  }
}
