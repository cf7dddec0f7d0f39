import type { NetworkEntry } from '@/_core/data/social/types'

// The targets of the links in an entry or a comment: `<UiLink v-bind="entryScreen(entry)">`.

export const entryScreen = ({ instancesId, token }: NetworkEntry) => ({
  to: 'app.network.entries.read',
  params: { networkId: instancesId, entriesId: token },
})

export const authorScreen = ({ profile }: NetworkEntry) => ({
  to: 'app.participants.read.entries',
  params: { contactsId: profile?.id || 0 },
})
