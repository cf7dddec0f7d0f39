import { expect, it } from 'vitest'
import type { NetworkPermission, NetworkRole } from '../data/records/social-network'
import {
  isOpenToRead,
  isOpenToWrite,
  mayRead,
  mayWrite,
  mayWriteSomewhere,
} from './permission-rules'

const role = (policies: Partial<NetworkRole>) => ({ role: { id: 6, externalId: 60, ...policies } })

/** The tested rules by name. The id of a feed is a string here, because it is one in a URL. */
const questions: Record<string, (permission?: NetworkPermission) => boolean> = {
  read: mayRead,
  readOwn: (permission) => mayRead(permission, '60'),
  readOther: (permission) => mayRead(permission, '70'),
  write: mayWrite,
  writeOwn: (permission) => mayWrite(permission, '60'),
  writeOther: (permission) => mayWrite(permission, '70'),
  somewhere: mayWriteSomewhere,
  feedRead: isOpenToRead,
  feedWrite: isOpenToWrite,
  feedWriteOwn: (permission) => isOpenToWrite(permission, 6),
}

it.each<[string, NetworkPermission | undefined, string]>([
  ['no permission', undefined, 'read readOwn readOther feedRead feedWrite'],
  ['a permission without a role', {}, 'read readOwn readOther write somewhere feedRead feedWrite'],
  ['a read-only permission', { readOnly: true }, 'read readOwn readOther feedRead'],
  [
    'a role that may write in the global feed',
    { ...role({ writePolicy: 'PUBLIC_FEED' }), readOnly: true },
    'read readOwn write writeOwn somewhere feedRead feedWrite feedWriteOwn',
  ],
  [
    'a role that may write only in its own feed',
    role({ writePolicy: 'SPECIFIC_FEED' }),
    'read readOwn writeOwn somewhere feedRead feedWriteOwn',
  ],
  [
    'a role that may neither read nor write in the global feed',
    role({ readPolicy: 'NONE', writePolicy: 'NONE' }),
    'readOwn writeOwn feedWriteOwn',
  ],
])(
  'decides which feeds of a network a member can read and write with %s',
  (_, permission, allowed) => {
    const answers = Object.keys(questions).filter((name) => questions[name]!(permission))
    expect(answers.join(' ')).toBe(allowed)
  },
)
