import { computed } from 'vue'
import { ENVIRONMENT } from '../../config/environment'
import { isRecord } from '../../kernel/fields'
import { ModelFactoryWrapper } from '../rest-model/model-factory-wrapper'
import type { RecordOptions } from '../rest-model/records'
import { SocialMethods } from './social-methods'
import type { EntryFields, NetworkEntry } from './types'

const social = ModelFactoryWrapper({ apiRoot: ENVIRONMENT.api.socialV1 })
const { mapActions, mapAttachments, mapMenu, mapStates, mapStatistics } = SocialMethods

type Mappers = RecordOptions<EntryFields>['map']

/**
 * Creates a field that is computed from the other fields. Records are reactive, so it reads as a plain value,
 * not as a ref.
 */
const computedField =
  <Value>(make: (entry: NetworkEntry) => Value) =>
  (_: unknown, entry: EntryFields) =>
    computed(() => make(entry as NetworkEntry)) as Value

const commonMappers: Mappers = {
  // Take the network from the entry itself, not from the requested URL: a list may contain entries of several
  // networks.
  instancesId: (asked, { instance }) => instance?.token ?? asked,
  attachments: mapAttachments,
  states: mapStates,
  actions: computedField(mapActions()),
  statistics: computedField(mapStatistics),
}

const repost = (sent: unknown, holder: EntryFields): NetworkEntry | undefined =>
  isRecord(sent) ? SocialInstancesThreadsRepost.nestedRecord(sent, holder) : undefined

const menu = computedField(mapMenu)

const modelOf = (map: Mappers) => ({
  identity: 'token' as const,
  defaults: { attachments: [], states: [] },
  map: { ...commonMappers, ...map },
})

const entries = modelOf({ instancesThreadsToken: (_, { token }) => token, repost, menu })
const instance = { format: SocialMethods.instanceFormat }

/** The token "global" lists a network's global feed. */
export const SocialInstancesThreads = social(
  '/instances/{instancesId}/threads/{instancesThreadsToken}{?page,limit,instances,global}',
)
  .of<EntryFields>(entries)
  .with({
    instance,
    namedActions: {
      /** The entries of several networks in one list. */
      queryFromInstances: {
        method: 'GET',
        url: '/instances/threads{?page,limit,instances,global}',
        isArray: true,
      },
    },
  })

export const SocialSearch = social(
  '/instances/{instancesId}/search/{instancesSearchId}{?hashtag,limit,page,q,roleId}',
)
  .of<EntryFields>(entries)
  .with({ instance })

/**
 * The entries that people with a certain role have written in the feed of that role. `instancesRolesId` is
 * the `externalId` of the role.
 */
export const SocialRolesThreads = social(
  '/instances/{instancesId}/roles/{instancesRolesId}/threads/{instancesRolesThreadsToken}{?page,limit}',
)
  .of<EntryFields>(entries)
  .with({ instance })

/** The entries of a person in one network. */
export const SocialParticipantsThreads = social(
  '/instances/{instancesId}/participants/{instancesParticipantsId}/threads/{instancesParticipantsThreadsToken}{?page,limit}',
)
  .of<EntryFields>(entries)
  .with({ instance })

/** The entries of a person in all networks in `instances`. */
export const SocialGlobalParticipantsThreads = social(
  '/participants/{participantsId}/threads/{participantsThreadsToken}{?page,limit,instances}',
)
  .of<EntryFields>(entries)
  .with({ instance })

export const SocialInstancesThreadsRepost = social(
  '/instances/{instancesId}/threads/{instancesThreadsToken}/repost/{instancesThreadsRepostToken}{?page,limit}',
)
  .of<EntryFields>(modelOf({ repost, menu: () => undefined }))
  .with({ instance })

export const SocialInstancesThreadsComments = social(
  '/instances/{instancesId}/threads/{instancesThreadsToken}/threads/{instancesThreadsThreadsToken}{?page,limit}',
)
  .of<EntryFields>(modelOf({ actions: computedField(mapActions(['FAVORITES'])), menu }))
  .with({ instance })
