import { deviceStorage } from '../kernel/storage'
import { AUTHENTICATION } from './authentication-constants'

const key = AUTHENTICATION.localStorage.inviteCode

/**
 * Returns the code from the user's invitation to the hub, or undefined if there is none. It is stored until
 * the user has signed in.
 */
export const getInviteCode = () => deviceStorage.getItem(key) ?? undefined

export const hasInviteCode = () => Boolean(getInviteCode())

export const setInviteCode = (code: string) => deviceStorage.setItem(key, code)

export const removeInviteCode = () => deviceStorage.removeItem(key)
