import type { SocialNetwork } from '../../app/_core/data/records/social-network.ts'

export const networks: SocialNetwork[] = [
  {
    id: 31,
    instanceId: 501,
    slug: 'corridor',
    name: 'corridor',
    status: 'OPEN',
    privacy: 'PUBLIC',
    content: {
      name: 'The corridor',
      description: '<p>What you would tell a colleague between two doors.</p>',
    },
    roles: [],
  },
  {
    id: 32,
    instanceId: 502,
    slug: 'dementia-circle',
    name: 'dementia-circle',
    status: 'OPEN',
    privacy: 'INVITED_ONLY',
    content: {
      name: 'Dementia circle',
      description: '<p>Cases, questions and small victories of the dementia coaches.</p>',
    },
    roles: [
      {
        id: 61,
        externalId: 601,
        label: 'Coaches',
        readPolicy: 'PUBLIC_FEED',
        writePolicy: 'SPECIFIC_FEED',
      },
    ],
  },
]
