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

  /** What buttons, counters and menus are made from. */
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

  /** What becomes a link in a body, in the order in which it is looked for. */
  patterns: {
    // A "@[" that is never closed takes the rest of its line along, as a match without a label:
    // else each further one would read that line again.
    mention: /@\[(?:(.+?):([a-z\d-]+)\]|.*)/gi,
    hashtag: /#(\w+)|#\[(\w+):?\w*\]?/g,
    externalLink:
      /(?:https?|ftp):\/\/[\w-]+(?:\.[\w-]+)+(?:[\w.,@?^=%&;:/~+#-]*[\w@?^=%&;/~+#-])?/gi,
  },

  /** In an address, it stands for the active network. */
  state: { defaultValue: 'default' },
} as const

declare module '../../kernel/events' {
  interface AppEvents {
    /** A network's count of unread entries is first known, was 0, or has dropped. */
    'social:threads:total:updated': void
    /** The user's permission in one network has been read: by a bootstrap, or after an invitation. */
    'social:instance:permission:loaded': { isBootstrap: true }
    'social:instance:released': { isBootstrap: false }
  }
}
