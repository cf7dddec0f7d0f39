import { expect, vi } from 'vitest'
import { SocialInstancesThreads } from '@/_core/data/social/entry-models'
import { HubsSocialNetworks } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'
import { row } from '@/_core/ui/unplaced-row.testing'
import Personal from './network.home.personal.unplaced.vue'
import Home from './network.home.unplaced.vue'
import ReadModal from './network.read.modal.unplaced.vue'
import RepostModal from './network.repost.modal.unplaced.vue'
import SelectModal from './network.select.modal.unplaced.vue'
import CommentsCreate from './network-entries-comments.create.unplaced.vue'
import CommentsHome from './network-entries-comments.home.unplaced.vue'
import CommentsUpdate from './network-entries-comments.update.unplaced.vue'

const entry = SocialInstancesThreads.nestedRecord(
  { token: 'e-1', body: 'Who has a trick?', profile: { id: 45, name: 'Lucas' } },
  { instancesId: 501 },
)
const network = HubsSocialNetworks.create({
  instanceId: 501,
  content: { name: 'The corridor' },
  myPermission: {},
  loadThread: async () => entry,
})

const inNetwork = () =>
  NetworkService.replace({
    getActive: () => network,
    getNetworkById: () => network,
    getNetworks: () => [network],
    getWritableNetworks: () => [network],
  })

const [closeThisDialog, action] = [vi.fn(), vi.fn()]
const dialog = { inputs: { data: { entriesId: 'e-1' }, closeThisDialog }, prepare: inNetwork }

export default [
  row(SelectModal, {
    inputs: { closeThisDialog },
    prepare: inNetwork,
    shows: ['Choose a network'],
    control: { name: 'The corridor', calls: closeThisDialog, with: [network] },
  }),
  row(ReadModal, {
    ...dialog,
    shows: ['Who has a trick?', 'Write a comment'],
    control: { name: 'Close', calls: closeThisDialog },
  }),
  row(RepostModal, {
    ...dialog,
    shows: ['Who has a trick?', 'What do you want to share?'],
    control: { name: 'App content', isDisabled: true },
  }),
  row(Home, { inputs: {}, shows: ['Search'] }),
  row(Personal, {
    when: 'without a network',
    inputs: {},
    prepare: NetworkService.reset,
    shows: ['Personal Feed', 'Search', 'There are no posts yet'],
    hides: ['Be the first'],
  }),
  row(CommentsCreate, {
    inputs: { entry, action },
    shows: ['Who has a trick?', 'Write a comment'],
    control: { name: 'Create', calls: action, with: [expect.anything(), 'CREATE'] },
  }),
  row(CommentsUpdate, {
    inputs: { entry, modelValue: 'Kitchen gloves' },
    shows: ['Kitchen gloves'],
    control: { name: 'Create', isDisabled: true },
  }),
  row(CommentsHome, { inputs: {}, shows: ['Back'] }),
]
