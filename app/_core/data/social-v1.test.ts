import { expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { ProfilesV3Followers, ProfilesV3Following } from './profile-v3'
import * as Social from './social-v1'

const platform = usePlatform()

it('follows a person and lets go of them', async () => {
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

it('likes an entry, counts the unread ones and finds hashtags', async () => {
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

it('takes a webinar from its set-up to its end', async () => {
  const webinar = { webinarsToken: 'pain-without-words' }
  const poll = { ...webinar, webinarsPollsToken: 'poll-1' }
  await platform.signIn()
  await expect(Social.SocialWebinarsSetup.create(webinar).save()).rejects.toMatchObject({
    status: 403,
  })

  await platform.signIn(44)
  expect((await Social.SocialWebinarsSetup.create(webinar).saveAndRead()).status).toBe('READY')
  expect((await Social.SocialWebinarsStart.create(webinar).saveAndRead()).status).toBe('LIVE')
  const { chatRoom } = await Social.SocialWebinarsRooms.create(webinar).saveAndRead()
  await Social.SocialWebinarsPollsOpen.create(poll).save()
  const tomas = { ...webinar, webinarsPanelistsToken: 'panelist-42' }
  await Social.SocialWebinarsPanelistsHosts.create(tomas).save()

  await platform.signIn()
  const room = { ...webinar, webinarsRoomsToken: chatRoom?.roomId }
  await Social.SocialWebinarsRoomsMessages.create({ ...room, message: 'And at night?' }).save()
  await Social.SocialWebinarsPollsVote.create({ ...poll, token: 'option-face' }).save()

  await platform.signIn(44)
  await Social.SocialWebinarsPollsClose.create(poll).save()
  await Social.SocialWebinarsPanelistsHosts.create(tomas).destroy()
  await Social.SocialWebinarsStop.create(webinar).save()
  expect(platform.records.webinars[0]).toMatchObject({
    status: 'FINISHED',
    panelists: [{ host: true }, { host: false }],
    polls: [{ status: 'CLOSED', options: [{ votes: [41] }, { votes: [] }] }],
    questions: [{ personId: 41, message: 'And at night?' }],
  })
})
