/*
 * Sample networks with different combinations of status and privacy, and the roles that exist in
 * them. One role is a constant of its own because members.ts assigns the same object to a person
 * in network 33, which keeps the person's role and the network's list of roles in step.
 */
import type { NetworkRole, SentNetwork } from '../../app/_core/data/records/social-network.ts'
import type { Numbered } from './numbered.ts'

/**
 * A role in a network. People with this role write to a feed of their own instead of the network's global
 * feed.
 */
export const responders: Numbered<NetworkRole> = {
  id: 62,
  externalId: 602,
  label: 'Responders',
  readPolicy: 'PUBLIC_FEED',
  writePolicy: 'SPECIFIC_FEED',
}

/**
 * Members refer to these networks by id, as keys of their own record, so changing an id here cuts
 * off their access. No member lists 34, the closed one. The Instructors role copies Responders and
 * replaces only id, external id and label, so a change to the read or write policy of Responders
 * applies to both.
 */
export const networks: Numbered<SentNetwork>[] = [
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
  {
    id: 33,
    instanceId: 503,
    slug: 'emergency-team',
    name: 'emergency-team',
    status: 'OPEN',
    privacy: 'PUBLIC_READ',
    content: {
      name: 'Emergency team',
      description: '<p>For those who run towards the alarm.</p>',
    },
    roles: [responders, { ...responders, id: 63, externalId: 603, label: 'Instructors' }],
  },
  {
    id: 34,
    instanceId: 504,
    slug: 'summer-school',
    name: 'summer-school',
    status: 'CLOSED',
    privacy: 'INVITED_ONLY',
    content: { name: 'Summer school', description: '<p>Until next year.</p>' },
    roles: [],
  },
]
