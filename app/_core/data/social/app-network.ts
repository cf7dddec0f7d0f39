const favorites = { slug: 'favorites', icon: 'fa fa-heart', active: false }
const comments = {
  slug: 'comments',
  icon: 'fa fa-comment',
  sref: 'app.network.entries.read',
  active: false,
}
const repost = {
  slug: 'repost',
  icon: 'fa fa-retweet',
  sref: 'app.network.entries.create',
  active: false,
}
const remove = { slug: 'delete', icon: 'fa fa-trash', active: false }

const people = (slug: string, label: string) => ({
  slug,
  label,
  sref: `app.participants.read.${slug}`,
  active: false,
  total: 0,
})
const FOLLOWERS = people('followers', 'SOCIALNETWORK_FOLLOWERS')
const FOLLOWING = people('following', 'SOCIALNETWORK_FOLLOWING')

export const APP_NETWORK = {
  events: {
    threadTotalUpdated: 'social:threads:total:updated',
    instanceReleased: 'social:instance:released',
    permissionLoaded: 'social:instance:permission:loaded',
  },
  limitOfImagesOnList: 5,

  /**
   * The icon, label and target screen of each button, counter and menu item that the app shows for entries
   * and people. The app copies them and adds the current values.
   */
  models: {
    ACTIONS: {
      COMMENTS: { ...comments, label: 'SOCIALNETWORK_COMMENT' },
      DELETE: { ...remove, label: 'SOCIALNETWORK_DELETE' },
      FAVORITES: { ...favorites, label: 'SOCIALNETWORK_FAVORITE' },
      REPOST: { ...repost, label: 'SOCIALNETWORK_REPOST' },
      FOLLOWERS,
      FOLLOWING,
    },
    STATISTICS: {
      COMMENTS: { ...comments, label: 'SOCIALNETWORK_COMMENTS' },
      FAVORITES: { ...favorites, label: 'SOCIALNETWORK_FAVORITES', sref: comments.sref },
      REPOST: { ...repost, label: 'SOCIALNETWORK_REPOSTS' },
      FOLLOWERS,
      FOLLOWING,
    },
    MENU: { DELETE: { ...remove, label: 'DELETE' } },
  },

  /** The parts of a post that become links, in the order in which they are searched. */
  patterns: {
    // Let an unclosed "@[" match the rest of its line, but don't turn it into a link. Otherwise the rest of
    // the line would be searched again for each further "@[", which takes too long in a text with many of
    // them.
    mention: /@\[(?:(.+?):([a-z\d-]+)\]|.*)/gi,
    hashtag: /#(\w+)|#\[(\w+):?\w*\]?/g,
    externalLink:
      /(?:https?|ftp):\/\/[\w-]+(?:\.[\w-]+)+(?:[\w.,@?^=%&;:/~+#-]*[\w@?^=%&;/~+#-])?/gi,
  },

  /** The network id that stands for the user's active network in a URL. */
  state: { defaultValue: 'default' },
} as const

declare module '../../kernel/events' {
  interface AppEvents {
    /**
     * The event that is announced when the app has loaded the number of unread entries in a network, if that
     * number is the first one, has dropped, or was 0 before.
     */
    'social:threads:total:updated': void
    /**
     * The events that are announced when the app has loaded what the user may do in a network:
     * "social:instance:permission:loaded" when it loads the user's networks, and "social:instance:released"
     * after the user has accepted an invitation.
     */
    'social:instance:permission:loaded': { isBootstrap: true }
    'social:instance:released': { isBootstrap: false }
  }
}
