import { expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { ProfilesV3Followers, ProfilesV3Following } from './profile-v3'
import * as Social from './social-v1'

const platform = usePlatform()

it('follows and unfollows a person', async () => {
  await platform.signIn()
  const networks = { socialnetwork: [501], data: ['CONNECTED', 'STATISTICS'] }
  const followers = async () => {
    const people = await ProfilesV3Followers.query({ profilesId: 43, ...networks })
    return people.map(({ connection, statistics }) => [connection, statistics[1]?.total])
  }
  const amira = ProfilesV3Following.create({ profilesId: 43, socialnetwork: [501] })
  await amira.save()
  expect(await followers()).toEqual([['IS_YOU', 3]])
  expect(await ProfilesV3Following.query({ profilesId: 'me', ...networks })).toHaveLength(3)
  await amira.destroy()
  expect(await followers()).toEqual([])
})

it('likes an entry, counts unread entries and finds hashtags', async () => {
  await platform.signIn()
  const network = { instancesId: 501 }
  const like = Social.SocialInstancesThreadsReactions.create({
    ...network,
    instancesThreadsToken: 'e-4',
    instancesThreadsReactionsType: 'like',
  })
  const likes = () => platform.records.entries.find(({ token }) => token === 'e-4')?.likes
  await like.save()
  expect(likes()).toContain(41)
  await like.destroy()
  expect(likes()).not.toContain(41)

  const me = { ...network, instancesParticipantsId: 'me' }
  expect((await Social.SocialParticipants.get(me)).unreadThread).toBe(38)
  const hashtags = await Social.SocialHashtags.query({ ...network, hashtag: 'fi' })
  expect(hashtags.map(({ tag }) => tag)).toEqual(['firstaid'])
})
