import { APP } from '../config/app'
import { CONFIG } from '../config/config'
import { joinAddress } from '../http/address'
import { service } from '../kernel/service'
import { createRestClient } from './rest-client'

const { api } = CONFIG

const chain = {
  address: api.chain,
  headers: {
    'X-Orvn-App-Version': APP.version,
    'X-Orvn-App-Name': APP.translate.project,
    'X-Orvn-App-Platform': APP.platform,
  },
}

export const OrvaneTranslate = service('OrvaneTranslate', () =>
  createRestClient({
    address: joinAddress(api.translate, CONFIG.i18n.appSlug),
    // The translation service wraps its list of languages in an object, in the field `languages`.
    listFields: { language: 'languages' },
  }),
)

export const OrvaneSocial = service('OrvaneSocial', () => createRestClient({ address: api.social }))

export const OrvaneProfile = service('OrvaneProfile', () =>
  createRestClient({ address: api.profile, idField: 'id' }),
)

export const OrvaneNotifications = service('OrvaneNotifications', () =>
  createRestClient({ address: api.notification, idField: 'uuid' }),
)

export const OrvaneFollow = service('OrvaneFollow', () => createRestClient({ address: api.follow }))

export const OrvaneFiles = service('OrvaneFiles', () => createRestClient({ address: api.files }))

export const OrvaneChain = service('OrvaneChain', () => createRestClient(chain))

/** Like `OrvaneChain`, but also returns the headers of a response, which contain the number of pages. */
export const OrvaneChainPagination = service('OrvaneChainPagination', () =>
  createRestClient({ ...chain, returnsFullResponse: true }),
)
