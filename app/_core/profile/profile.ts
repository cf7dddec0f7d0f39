import { reactive } from 'vue'
import { CONFIG } from '../config/config'
import { OrvaneProfile } from '../data/small-services'
import { http } from '../http/client'
import { aRecord } from '../http/expectations'
import type { Optional } from '../kernel/optional'
import { setUserFields, userService } from '../session/session-lifetime'

/** A person, as the profile service knows them. */
export type UserProfile = {
  id: number
} & Optional<{
  name: string
  fullName: string
  firstname: string
  lastname: string
  /** The file id of the picture. */
  avatar: number
  /** A language tag. */
  defaultLanguage: string
  contactEmailPrincipal: Optional<{ value: string }>
}>

/** Reads the signed-in user's profile once for everybody who needs it. */
export const Profile = userService('Profile', () => {
  let reading: Promise<UserProfile> | undefined

  async function read() {
    const data = CONFIG.profile.informations
    return reactive(await OrvaneProfile().get<UserProfile>({ data }))
  }

  return {
    get() {
      if (reading) return reading
      const current: Promise<UserProfile> = read().then(
        (user) => {
          if (reading === current) setUserFields({ user })
          return user
        },
        (failure) => {
          // The next one who needs it asks again.
          if (reading === current) reading = undefined
          throw failure
        },
      )
      return (reading = current)
    },

    clearCache: () => void (reading = undefined),

    /** Whether somebody has the e-mail address or mobile number already. */
    async exists(contact: Record<string, string>): Promise<boolean> {
      const url = `${CONFIG.api.profile}exists`
      const { data } = await http.get(url, {
        hasAuthentication: false,
        params: contact,
        expects: aRecord<{ exists: boolean }>('exists'),
      })
      return data.exists
    },
  }
})
