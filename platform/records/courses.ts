/*
 * Defines the courses of the demo hub and, beside them, their settings, mobile apps, legal pages
 * and time extensions. The helper `course` turns a few arguments per course into a complete
 * record, filling in what the courses have in common. The other tables are kept apart from the
 * records and are joined to them by slug, so renaming a slug means renaming its keys there too. A
 * course may be absent from such a table: first-aid has no settings, and it is the one course with
 * mobile apps and legal pages.
 */
import type { CourseMobilePlatform } from '../../app/_core/data/records/course-details.ts'
import type { SentCourse, TimeExtension } from '../../app/_core/tenant/course.ts'
import type { Setting } from '../../app/_core/tenant/settings.ts'
import type { CourseRole } from './members.ts'
import { pictures, tall } from './pictures.ts'
import type { Whole } from './whole.ts'

/** A course of the demo hub. The user's role in the course is stored separately, in `Member`. */
type Course = Whole<Omit<SentCourse, keyof CourseRole>>

/**
 * A time extension by itself does not say whose it is, so the record adds the course and the
 * person. Nothing in the type stops two records from having the same pair.
 */
interface TimeExtensionRecord extends TimeExtension {
  /**
   * The slug, as in the keys of `courseSettings`, not the numeric `id` of the course.
   */
  courseSlug: string
  /**
   * A person's number, of the same kind as the `personId` of messages and entries.
   */
  personId: number
}

/**
 * Taken from `Course` instead of being declared again, so the parameter of `course` follows when
 * the content of a course changes.
 */
type Content = Course['content']

/**
 * Builds a course from its own data and the shared defaults. One picture serves as default and web
 * image, and `tall` derives the mobile one from it; one color fills three of the four style
 * values. `content` leaves out `support` and `footerContent` in its type, because both are filled
 * in here. `rest` is spread last and wins: medication-safety passes a `type`, so SELF_PACED
 * becomes TIME_LIMITED. The spread is shallow, so a `style` or `content` in `rest` would replace
 * the whole object, not single values in it.
 */
const course = (
  [id, slug, order]: [number, string, number],
  picture: number,
  color: string,
  content: Omit<Content, 'support' | 'footerContent'>,
  rest: Partial<Course> = {},
): Course => ({
  id,
  slug,
  order,
  type: 'SELF_PACED',
  interfaceType: 'WEB_MOBILE',
  certificate: 'YES',
  visible: true,
  content: { support: 'desk@example.org', footerContent: '', ...content },
  defaultImage: picture,
  webBigSizeImage: picture,
  mobileBigSizeImage: tall(picture),
  style: {
    COLOR_PRIMARY: color,
    COLOR_HEADLINE_INTRO: color,
    COLOR_PRIMARY_LINK: color,
    COLOR_PRIMARY_LINK_INVERSE: '#FFFFFF',
  },
  ...rest,
})

/**
 * The place in the array and the `order` value agree, from 1 to 5, so moving a course means
 * changing both. A duration counts only with its unit: 90 is in minutes, 4 in hours and 3 in days.
 * The two TIME_LIMITED courses have their limits in `courseSettings`, 60 days for
 * medication-safety and 30 for clean-hands. Ids are also written out elsewhere, such as 12 in
 * editor-page.ts and 15 in entries/links.ts, and must change together with these.
 */
export const courses: Course[] = [
  course([12, 'first-aid', 1], pictures.firstAid, '#C2512F', {
    name: 'First aid on the ward',
    title: 'First aid on the ward',
    subtitle: 'The first three minutes are yours',
    description:
      'A resident chokes, faints or bleeds, and help is minutes away. Learn what to do first, ' +
      'practise it with the cases of our own wards, and keep a calm head.',
    targetAudience: 'Everyone who works near residents, from the kitchen to the night shift',
    goals: [
      'Judge within ten seconds whether somebody breathes',
      'Give compressions that work, and keep going',
      'Call for help in words that bring the right people',
    ],
    nonGoals: ['Advanced life support'],
    expectedTimeToComplete: 90,
    expectedTimeToCompleteTimeUnit: 'MINUTES',
  }),
  course([15, 'living-with-dementia', 2], pictures.dementia, '#2F6B5E', {
    name: 'Living with dementia',
    title: 'Living with dementia',
    subtitle: 'See the person, then the illness',
    description:
      'Why does she look for her mother every evening? Six short stories from the living room of ' +
      'a small home, each with what helped and what did not.',
    targetAudience: 'Care assistants, nurses, volunteers and families',
    goals: [
      'Recognise what restlessness wants to say',
      'Turn a morning wash into a calm one',
      'Talk with families about what is changing',
    ],
    nonGoals: ['Diagnosis and medical treatment'],
    expectedTimeToComplete: 4,
    expectedTimeToCompleteTimeUnit: 'HOURS',
  }),
  course(
    [18, 'medication-safety', 3],
    pictures.medication,
    '#1D486C',
    {
      name: 'Medication without mistakes',
      title: 'Medication without mistakes',
      subtitle: 'Five rights, every round',
      description:
        'Most mistakes happen between two interruptions. Walk a medication round with us, find the ' +
        'weak spots in it, and take home a check that fits on a card.',
      targetAudience: 'Nurses and care assistants who hand out medication',
      goals: ['Use the five rights without thinking', 'Report a near miss so that others learn'],
      nonGoals: [],
      expectedTimeToComplete: 2,
      expectedTimeToCompleteTimeUnit: 'HOURS',
    },
    { type: 'TIME_LIMITED' },
  ),
  course(
    [21, 'last-phase', 4],
    pictures.lastPhase,
    '#6A4A7C',
    {
      name: 'Care in the last phase of life',
      title: 'Care in the last phase of life',
      subtitle: 'Being there when nothing needs to be solved',
      description:
        'For teams that accompany people who are dying: comfort, silence, the right words, and care ' +
        'for each other afterwards. Taught in small groups, by invitation.',
      targetAudience: 'Teams of palliative wards and homes',
      goals: ['Notice discomfort that is not put into words', 'Hold a farewell talk with a family'],
      nonGoals: [],
      expectedTimeToComplete: 3,
      expectedTimeToCompleteTimeUnit: 'DAYS',
    },
    { certificate: 'NO' },
  ),
  course(
    [24, 'clean-hands', 5],
    pictures.cleanHands,
    '#2A5E57',
    {
      name: 'Clean hands, every time',
      title: 'Clean hands, every time',
      subtitle: 'Twenty seconds that nobody sees',
      description:
        'Infections travel on busy hands. See with a lamp what soap leaves behind, and find the five ' +
        'moments of your own round in which it counts.',
      targetAudience: 'Everyone who touches residents, or what they touch',
      goals: ['Know the five moments', 'Wash all of the hand, the thumb too'],
      nonGoals: ['Sterile work in the operating theatre'],
      expectedTimeToComplete: 25,
      expectedTimeToCompleteTimeUnit: 'MINUTES',
    },
    { type: 'TIME_LIMITED' },
  ),
]

/** The settings of each course, by its slug. */
export const courseSettings: Record<string, Setting[]> = {
  'living-with-dementia': [{ type: 'PRICE', value: '49.5' }],
  'medication-safety': [
    { type: 'ACCEPT_TIME_EXTENSION_REQUEST', value: 'true' },
    { type: 'TIME_LIMIT_DURATION_IN_DAYS', value: '60' },
    { type: 'TIME_LIMIT_COUNTDOWN_TRIGGER', value: 'SUBSCRIPTION' },
  ],
  'last-phase': [{ type: 'INVITED_ONLY', value: 'true' }],
  'clean-hands': [
    { type: 'ACCEPT_TIME_EXTENSION_REQUEST', value: 'true' },
    { type: 'TIME_LIMIT_DURATION_IN_DAYS', value: '30' },
    { type: 'TIME_LIMIT_COUNTDOWN_TRIGGER', value: 'SUBSCRIPTION' },
  ],
}

/** The mobile apps of each course, by its slug. */
export const courseMobiles: Record<string, CourseMobilePlatform[]> = {
  'first-aid': [
    { platform: 'ANDROID', type: 'ANDROID', enable: true, packageName: 'org.example.firstaid' },
    { platform: 'IOS', type: 'IOS', enable: true, appId: '1000000012' },
  ],
}

/** Which legal pages, such as the cookie policy, apply to a course, by the slug of the course. */
export const courseLegal: Record<string, Record<string, boolean>> = {
  'first-aid': {
    'cookie-policy': true,
    disclaimer: false,
    'legal-notice': false,
    'privacy-policy': true,
    'safe-harbor': false,
    'terms-of-service': true,
  },
}

/**
 * Empty at the start. The annotation is needed because an empty array does not tell the compiler
 * what it will hold.
 */
export const timeExtensions: TimeExtensionRecord[] = []
