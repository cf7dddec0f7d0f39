// @vitest-environment jsdom
import { expect, it, onTestFinished } from 'vitest'
import { effectScope } from 'vue'
import { useFollow } from '@/_components/people/network-contacts-item/follow'
import { scope } from '@/_core/kernel/scope'
import { currentScreen } from '@/_core/navigation/router'
import { NetworkService } from '@/_core/network/network-service'
import { usePlatform } from '../../platform/for-unit-tests'
import { NetworkContactsPeopleController } from './network-contacts.people.controller'

const platform = usePlatform()

it.each([
  ['in the tab "Following"', {}],
  ['on the screen of their own profile', { contactsId: '41' }],
])(
  'lists everybody whom the user follows, even if they unfollow somebody %s',
  async (_, params) => {
    const { people, members, follows } = platform.records
    for (let id = 1000; id < 1050; id++) {
      people.push({ ...people[1]!, id })
      members.push({ ...members[1]!, personId: id })
      follows.push({ personId: 41, following: id })
    }
    await platform.signIn(41)
    Object.assign(scope, { hasNetworks: true, user: { id: 41 } })
    NetworkService.replace({
      getNetworksInstancesId: () => [501],
      hasMultipleNetworks: () => false,
    })
    currentScreen.value = { name: 'app.participants.home.following', params }
    const screen = effectScope()
    onTestFinished(() => screen.stop())
    const { list } = screen.run(NetworkContactsPeopleController)!

    await list.loadMore()
    for (const person of list.items.slice(0, 2)) await useFollow(() => person).follow()
    while (!list.hasEnded) await list.loadMore()
    expect(list.items).toHaveLength(52)
  },
)
