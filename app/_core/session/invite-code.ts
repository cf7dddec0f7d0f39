import { deviceStorage } from '../kernel/storage'
import { AUTHENTICATION } from './authentication-constants'

const key = AUTHENTICATION.localStorage.inviteCode

/** The code with which somebody was invited to the hub, kept until the hub has accepted or refused it. */
export const getInviteCode = () => deviceStorage.getItem(key) ?? undefined

export const hasInviteCode = () => Boolean(getInviteCode())

export const setInviteCode = (code: string) => deviceStorage.setItem(key, code)

export const removeInviteCode = () => deviceStorage.removeItem(key)
