import { courseMobiles, courses, courseSettings, timeExtensions } from './courses.ts'
import { hub, hubLanguages, hubSettings, regions } from './hub.ts'
import { languages } from './languages.ts'
import { createMembers } from './members.ts'
import { networks } from './networks.ts'
import { accounts, people } from './people.ts'
import { translations } from './translations.ts'

/** By way of JSON, which parts what the constants share: a test that changes one record means one. */
const copy = <T>(records: T): T => JSON.parse(JSON.stringify(records))

/** Everything that the services know. They and the tests read and write these same objects. */
export const createRecords = () =>
  copy({
    hub,
    hubSettings,
    hubLanguages,
    regions,
    courses,
    courseSettings,
    courseMobiles,
    timeExtensions,
    networks,
    people,
    accounts,
    members: createMembers(),
    /** How many care programmes wait for an answer, the same for everybody. */
    pendingPrograms: 1,
    languages,
    translations,
  })

export type Records = ReturnType<typeof createRecords>
