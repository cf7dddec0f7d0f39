import { visitor } from '../records/members.ts'
import type { Context } from '../rules/service.ts'

/** What the one who asks is in the hub. */
export const memberOf = (c: Context) =>
  c.env.records.members.find(({ personId }) => personId === c.get('person')?.id) ?? visitor
