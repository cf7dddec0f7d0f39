import { sheets } from '../documents/sheets.ts'
import { tune } from '../media/tune.ts'
import { certificates } from './certificates.ts'
import { chat } from './chat.ts'
import { contacts } from './contacts.ts'
import { countries } from './countries.ts'
import { courseSteps, progress, stepFiles } from './course-steps.ts'
import { courseLegal, courseMobiles, courses, courseSettings, timeExtensions } from './courses.ts'
import { topicArguments, topics } from './discussions.ts'
import { entries, follows } from './entries.ts'
import { evaluatorProfiles, guestEvaluators } from './evaluators.ts'
import { events } from './events.ts'
import { examQuestions, exams, rightChoices, unlockRules } from './exams.ts'
import { files } from './files.ts'
import { hooks, mobileSettings } from './hooks.ts'
import { hub, hubContents, hubLanguages, hubSettings, regions } from './hub.ts'
import { identities } from './identities.ts'
import { languages } from './languages.ts'
import { library } from './library.ts'
import { formMails, invitations, mails } from './mails.ts'
import { createMembers } from './members.ts'
import { networks } from './networks.ts'
import { news } from './news.ts'
import { coursePages, pages } from './pages.ts'
import { createParticipants } from './participants.ts'
import { accounts, people } from './people.ts'
import { createPrograms } from './programs/executions.ts'
import { voiceAnswer } from './programs/voice-answer.ts'
import { products } from './products.ts'
import { stepContents } from './step-contents.ts'
import { subscriptions } from './subscriptions.ts'
import { surveyReplies, surveys } from './surveys.ts'
import { hubTags } from './tags.ts'
import { translations } from './translations.ts'
import { webinars } from './webinars.ts'

/**
 * Returns a deep copy of records, so that a test can change one of them. Uses JSON, which also separates
 * objects that several records share.
 */
const copy = <T>(records: T): T => JSON.parse(JSON.stringify(records))

/**
 * Creates the initial data of all simulated services. The services and the tests read and change the same
 * objects.
 */
export const createRecords = () => ({
  /**
   * The content of uploaded files, by file id. A new upload has only a token until the app creates the file's
   * record.
   */
  uploads: new Map<string | number, Uint8Array<ArrayBuffer>>([
    ...sheets,
    [voiceAnswer.id, voiceAnswer.bytes],
    [tune.id, tune.bytes],
  ]),
  ...createPrograms(createMembers().map(({ personId }) => personId)),
  participants: createParticipants(),
  ...copy({
    hub,
    hubContents,
    hubSettings,
    hubLanguages,
    regions,
    hooks,
    mobileSettings,
    tags: Object.values(hubTags),
    news,
    events,
    files,
    pages,
    library,
    products,
    courses,
    courseSettings,
    courseMobiles,
    courseLegal,
    coursePages,
    courseSteps,
    stepFiles,
    stepContents,
    surveys,
    surveyReplies,
    progress,
    topics,
    topicArguments,
    exams,
    examQuestions,
    rightChoices,
    unlockRules,
    certificates,
    evaluatorProfiles,
    guestEvaluators,
    timeExtensions,
    networks,
    entries,
    follows,
    webinars,
    chat,
    people,
    accounts,
    mails,
    formMails,
    invitations,
    identities,
    registrationTokens: [] as string[],
    subscriptions,
    contacts,
    countries,
    /** The code with which anybody can join the hub. */
    inviteCode: 'welcome-2026',
    members: createMembers(),
    languages,
    translations,
  }),
})

export type Records = ReturnType<typeof createRecords>
