import { shallowRef } from 'vue'
import { untilTold } from '../http/until-told'
import { type Id, isSameId } from '../kernel/ids'
import { createLifetime, useLifetime } from '../kernel/lifetime'
import type { Maybe } from '../kernel/optional'
import { pause } from '../kernel/pause'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import { Authentication } from '../session/authentication'
import { currentSession, onSessionEnd } from '../session/session-lifetime'
import { HubsSocialNetworks, type SocialNetwork } from './hubs-social-networks'
import { isOpenToRead, isOpenToWrite, mayWriteSomewhere } from './permission-rules'
import { createUnreadThreads } from './unread-threads'

declare module '../kernel/scope' {
  interface SharedScope {
    /** The user has access to one at least. Written by `NetworkService`. */
    hasNetworks?: boolean
  }
}

/** In milliseconds: who has looked at a list for so long has read it. */
const readingTime = 15_000

/** The hub's networks, and the one that the network screens show. All that it tells is reactive. */
export const NetworkService = service('NetworkService', () => {
  const networks = shallowRef<SocialNetwork[]>([])
  const active = shallowRef<SocialNetwork>()
  const unreadThreads = createUnreadThreads()
  const readings = useLifetime()
  let known: Promise<unknown> = Promise.resolve()

  const getActive = () => (scope.hasNetworks ? active.value : undefined)
  const getNetworkById = (id: Maybe<Id>) =>
    networks.value.find(({ instanceId }) => isSameId(instanceId, id))
  const permitted = () => networks.value.filter(({ myPermission }) => myPermission)

  /**
   * Reads the networks and the user's permission in each. Never fails, and settles after the first try:
   * what nobody could tell is asked for again, and what was known counts until then.
   */
  async function checkPermissions(hubsSlug: string, isBootstrap: boolean) {
    if (!Authentication().getToken()) return []
    const reading = createLifetime(readings.renew(), currentSession())
    /** Those whose permission is still to be told. */
    let untold: SocialNetwork[] | undefined

    async function ask() {
      if (!untold) {
        const listed = await HubsSocialNetworks.query({ hubsSlug })
        if (reading.isOver) return []
        untold = show(listed)
      }
      const asked = untold.map((network) => network.loadPermissions(isBootstrap))
      const answers = await Promise.allSettled(asked)
      untold = untold.filter((_, at) => answers[at]!.status === 'rejected')
      if (untold.length > 0) throw new Error('Some permissions are not known')
      return networks.value
    }
    const firstTry = ask()
    const end = new Promise<void>((resolve) => reading.onEnd(resolve))
    known = Promise.race([untilTold(ask, reading, firstTry), end])
    return firstTry.catch(() => [])
  }

  function show(listed: SocialNetwork[]) {
    const open = listed.filter(({ status }) => status !== 'CLOSED')
    // Until the new ones are known: else a composer would vanish for a moment, with what was typed.
    for (const network of open) {
      network.myPermission = getNetworkById(network.instanceId)?.myPermission
    }
    networks.value = open
    active.value = getNetworkById(active.value?.instanceId) ?? open[0]
    return open
  }

  /** Settles once the networks that were asked for last are told, or their user has left. */
  async function whenKnown(): Promise<void> {
    const asked = known
    await asked
    if (asked !== known) await whenKnown()
  }

  function clean() {
    scope.hasNetworks = false
    networks.value = []
    active.value = undefined
    unreadThreads.instances.clear()
  }
  onSessionEnd(clean)

  return {
    checkPermissions,
    whenKnown,
    reloadPermissions: () => checkPermissions(scope.hub!.slug, false),
    clean,

    getActive,
    setActive({ id }: Pick<SocialNetwork, 'id'>) {
      active.value = networks.value.find((network) => network.id === id) ?? active.value
    },
    getActiveCustomFeeds: () =>
      getActive()
        ?.getRoles()
        ?.filter(({ writePolicy }) => writePolicy === 'SPECIFIC_FEED') ?? [],
    getActiveMyPermission: () => getActive()?.myPermission,

    getNetworks: () => networks.value,
    getNetworkById,
    /** Of all, with or without access. */
    getNetworksInstancesId: () => networks.value.map(({ instanceId }) => instanceId),
    getReadableNetworksId: () => permitted().map(({ instanceId }) => instanceId),
    getWritableNetworks: () =>
      networks.value.filter(({ myPermission }) => mayWriteSomewhere(myPermission)),
    hasMultipleNetworks: () => permitted().length > 1,

    isReadable: (roleId?: Id, network = getActive()) => isOpenToRead(network?.myPermission, roleId),
    isWritable: (roleId?: Id, network = getActive()) =>
      isOpenToWrite(network?.myPermission, roleId),

    getTotalUnreadThreads: () => (unreadThreads.total > 99 ? '99+' : unreadThreads.total),
    /** Asks a little later how many are left; also when the screen is gone by then. */
    async setThreadsAsRead() {
      const session = currentSession()
      await pause(readingTime)
      const network = getActive()
      if (network && !session.isOver) await unreadThreads.fetch(network.instanceId)
    },
  }
})
