import { article } from './articles.ts'
import { inDays } from './days.ts'
import type { EventRecord } from './events.ts'
import { paragraphs, picture } from './html.ts'
import { pictures } from './pictures.ts'

/**
 * The less important events of the demo hub, each as a list: its title, its excerpt, the number of days until
 * its start and, for some, the file id of its picture.
 */
const lines: [string, string, number, number?][] = [
  ['Spring congress', 'The programme is still growing.', 95],
  ['Hands under the lamp', 'See what soap has missed.', 14, pictures.cleanHands],
  ['The round without a slip', 'Two hours at the trolley.', 17, pictures.medication],
  ['Songs that stay', 'Sing along with the dementia ward.', 28, pictures.dementia],
  ['Sitting with the dying', 'A quiet morning for volunteers.', 33, pictures.lastPhase],
  ['Lifting without pain', 'Lucas looks after your back.', 37],
  ['Welcome, new colleagues', 'Coffee, keys and a tour.', 41, pictures.academy],
  ['When somebody falls', 'What to do in the first minute.', 48, pictures.firstAid],
  ['A walk in the dunes', 'Eight kilometres, no shop talk.', 55, 905],
  ['Writing a good handover', 'Five lines that the night can use.', 62],
  ['Eating with pleasure', 'The cooks show what purée can be.', 69],
  ['Mentors meet', 'For all who guide a student.', 76, 906],
  ['Autumn market', 'Jam, socks and a raffle.', -45, 907],
  ['Wounds that heal', 'Dressings, from old to new.', -60],
  ['A day in a wheelchair', 'See your ward from below.', -75],
  ['Talking to doctors', 'How to be heard in one minute.', -90],
  ['Midsummer party', 'With the residents, until dark.', -105, 908],
]

const setUp = '<cavora-webinars-create item="vm.item"></cavora-webinars-create>'

/** The less important events of the demo hub, which fill its calendar. The first one is a draft. */
export const calendar = lines.map(([title, excerpt, days, pictureId], index): EventRecord => {
  const slug = title.toLowerCase().replace(/\W+/g, '-')
  const text = paragraphs('Tell the desk that you are coming, so that there is a chair for you.')
  const isDraft = index === 0
  const content = text + (pictureId ? picture(pictureId, title) : '') + (isDraft ? setUp : '')
  const publishedAt = inDays(Math.min(days - 20, -36 - index))
  return {
    ...article([309 + index, slug, 'EVENTS'], publishedAt, { title, excerpt, content }),
    ...(days < 0 && { status: 'EXPIRED' }),
    ...(isDraft && { status: 'DRAFT' }),
    eventType: isDraft ? 'BOTH' : 'EVENT',
    startsAt: inDays(days),
    endsAt: inDays(days + 0.1),
    address: 'Lindelaan 12, Oudmere',
  }
})
