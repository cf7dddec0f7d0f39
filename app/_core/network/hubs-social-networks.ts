import { ENVIRONMENT } from '../config/environment'
import type { Values } from '../data/address-template'
import { HubsSocialNetworksParticipants } from '../data/cavora-v2'
import type { NetworkPermission, NetworkRole, SentNetwork } from '../data/records/social-network'
import { ModelFactoryWrapper } from '../data/rest-model/model-factory-wrapper'
import { tenantHeaders } from '../http/tenant-headers'
import { ignoreMissing } from '../http/classify-failure'
import { announce } from '../kernel/events'
import { pickFields } from '../kernel/fields'
import { type Id, isSameId } from '../kernel/ids'
import type { Maybe } from '../kernel/optional'
import { currentSession, setUserFields } from '../session/session-lifetime'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { mayRead, mayWrite } from './permission-rules'

const cavora = ModelFactoryWrapper({ apiRoot: ENVIRONMENT.api.cavoraV2, headers: tenantHeaders })

/**
 * Loads the models for entries on demand, because the start of the app needs the networks but not their
 * entries.
 */
const entryModels = () => import('../data/social/entry-models')

type Paging = Values<'page' | 'limit'>

type NetworkFields = SentNetwork & {
  hubsSlug: string
  /** What the user may do in the network. Absent if they have no access. */
  myPermission?: NetworkPermission
}

export const HubsSocialNetworks = cavora(
  '/hubs/{hubsSlug}/socialnetworks/{hubsSocialnetworksId}{?fields,limit,page}',
)
  .of<NetworkFields>({
    identity: ['id', 'instanceId'],
    actions: { get: { isLoginRequired: false }, query: { isLoginRequired: false } },
  })
  .with({
    instance: {
      /**
       * Loads the user's permission in the network. Rejects if the request fails, and the permission known
       * before is kept.
       */
      async loadPermissions(isBootstrap: boolean): Promise<void> {
        const session = currentSession()
        const permission = await readPermission(this)
        if (session.isOver) return
        this.myPermission = permission
        if (permission) announceAccess(isBootstrap)
      },

      /**
       * Returns the roles of the network that concern the user: their own role, or all roles if they have
       * none.
       */
      getRoles(): Maybe<NetworkRole[]> {
        const own = this.myPermission?.role
        return own ? this.roles?.filter(({ id }) => isSameId(id, own.id)) : this.roles
      },
      getCustomFeed(customFeedId: Maybe<Id>): Partial<NetworkRole> | undefined {
        const roles = this.getRoles()
        if (!roles) return {}
        return roles.find(({ externalId }) => isSameId(externalId, customFeedId))
      },
      hasParticipantCustomRole(): boolean {
        return Boolean(this.myPermission?.role)
      },
      isReadable(customFeedId?: Maybe<Id>): boolean {
        return mayRead(this.myPermission, customFeedId)
      },
      isWritable(customFeedId?: Maybe<Id>): boolean {
        return mayWrite(this.myPermission, customFeedId)
      },

      async loadThreads(params: Paging & Values<'instancesThreadsToken'>) {
        const { SocialInstancesThreads } = await entryModels()
        return SocialInstancesThreads.query({ instancesId: this.instanceId, ...params })
      },
      async loadRoleThreads(instancesRolesId: Id, params: Paging) {
        const { SocialRolesThreads } = await entryModels()
        return SocialRolesThreads.query({
          instancesId: this.instanceId,
          instancesRolesId,
          ...params,
        })
      },
      async loadThread(instancesThreadsToken: string) {
        const { SocialInstancesThreads } = await entryModels()
        return SocialInstancesThreads.get({ instancesId: this.instanceId, instancesThreadsToken })
      },
      async search(params: Paging & Values<'hashtag' | 'q' | 'roleId'>) {
        const { SocialSearch } = await entryModels()
        return SocialSearch.query({ instancesId: this.instanceId, ...params })
      },
    },
  })

export type SocialNetwork = ReturnType<typeof HubsSocialNetworks.create>

async function readPermission({ hubsSlug, id }: NetworkFields) {
  const me = { hubsSlug, hubsSocialnetworksId: id, hubsSocialnetworksParticipantsId: 'me' }
  const answer = await HubsSocialNetworksParticipants.get(me).catch(ignoreMissing)
  return answer && (pickFields(answer, (name) => name !== 'participant') as NetworkPermission)
}

function announceAccess(isBootstrap: boolean) {
  setUserFields({ hasNetworks: true })
  if (isBootstrap) return announce('social:instance:permission:loaded', { isBootstrap })
  FeedbackNotifications().success('SOCIAL_NETWORK.NOTIFICATION.UNLOCKED')
  announce('social:instance:released', { isBootstrap })
}
