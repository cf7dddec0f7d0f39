import { hasFields } from '../http/expectations'
import { avatarAddress } from '../http/file-address'
import { pickFields } from '../kernel/fields'
import type { Invitee } from './records/article'
import type * as Live from './records/webinar'
import { social, SocialWebinars } from './social-v1'

const avatarOf = (id: number) => avatarAddress(id, { smart: true, height: 96, width: 96 })

export { SocialWebinars }

/**
 * The registrations for a webinar. To register the user, leave out the key. To change their registration, use
 * the token of the webinar as the key.
 */
export const SocialWebinarsRegistrants = social(
  '/webinars/{webinarsToken}/registrants/{webinarsRegistrantsToken}{?page,limit}',
).of<Live.WebinarRegistrant>({
  identity: hasFields,
  map: { profile: (profile) => profile && { ...profile, avatar: avatarOf(profile.id) } },
})

/** The panelists of a webinar. To invite people to the panel, save a list of them. */
export const SocialWebinarsPanelists = social(
  '/webinars/{webinarsToken}/panelists/{webinarsPanelistsToken}{?page,limit,resolve-participant}',
).of<Live.WebinarPanelist & Partial<Invitee>>({
  map: {
    /** Creates a profile for panelists without one: they were invited by email address. */
    profile(profile, panelist) {
      const id = profile?.id ?? 0
      const firstname = profile?.firstname ?? panelist.firstname ?? ''
      const lastname = profile?.lastname ?? panelist.lastname ?? ''
      const name = profile?.name ?? `${firstname} ${lastname}`
      return { ...profile, id, name, avatar: avatarOf(id), email: profile?.email ?? panelist.email }
    },
  },
})

const blankOption = () => ({ option: null, deleted: false })

export const SocialWebinarsPolls = social('/webinars/{webinarsToken}/polls/{webinarsPollsToken}')
  .of<Live.WebinarPoll>({
    defaults: { question: null, status: 'PENDING', options: [blankOption()] },
    map: {
      // Use `create`, because the token of a vote is that of the chosen option. If it became the key of the
      // record, `save` would send a PUT request.
      vote: (vote, poll) => SocialWebinarsPollsVote.create({ ...vote, ...keysOf(poll) }),
    },
  })
  .with({
    instance: {
      addOption() {
        ;(this.options ??= []).push(blankOption())
      },
    },
  })

const keysOf = (poll: object) => pickFields(poll, (name) => name.startsWith('webinars'))

// Models with which a host runs a webinar. To start the webinar, for example, the host saves a record that
// contains only the webinar's token.

export const SocialWebinarsSetup = social(
  '/webinars/{webinarsToken}/setup/{webinarsSetupToken}',
).of<Live.WebinarProgress>({ identity: 'status' })

export const SocialWebinarsStart = social(
  '/webinars/{webinarsToken}/start/{webinarsStartToken}',
).of<Live.WebinarProgress>({ identity: 'status' })

export const SocialWebinarsStop = social(
  '/webinars/{webinarsToken}/stop/{webinarsStopToken}',
).of<Live.WebinarProgress>({ identity: 'status' })

/** The chat room of a webinar. To open the room, save a record. */
export const SocialWebinarsRooms = social(
  '/webinars/{webinarsToken}/rooms/{webinarsRoomsToken}',
).of<Live.WebinarProgress>({ identity: 'chatRoom' })

/** A question to the panel; `webinarsRoomsToken` is the `roomId` of the webinar's chat room. */
export const SocialWebinarsRoomsMessages = social(
  '/webinars/{webinarsToken}/rooms/{webinarsRoomsToken}/messages/{webinarsRoomsMessagesToken}',
).of<Live.WebinarQuestion>()

export const SocialWebinarsPollsOpen = social(
  '/webinars/{webinarsToken}/polls/{webinarsPollsToken}/open/{webinarsPollsOpenToken}',
).of<object>()

export const SocialWebinarsPollsClose = social(
  '/webinars/{webinarsToken}/polls/{webinarsPollsToken}/close/{webinarsPollsCloseToken}',
).of<object>()

export const SocialWebinarsPollsVote = social(
  '/webinars/{webinarsToken}/polls/{webinarsPollsToken}/vote/{webinarsPollsVoteToken}',
).of<Live.WebinarVote>()

/** The hosts of a webinar. To make a panelist a host, save a record. To undo that, destroy it. */
export const SocialWebinarsPanelistsHosts = social(
  '/webinars/{webinarsToken}/panelists/{webinarsPanelistsToken}/hosts/{webinarsPanelistsHostsToken}',
).of<object>()
