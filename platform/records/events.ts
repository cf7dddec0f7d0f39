/*
 * Joins three sources of events into one list: the highlights written here, the on-air events and
 * the calendar. The spread makes a new array, so the in-place sort leaves the three sources in
 * their own order. Sorting compares publishedAt as text, with the operands swapped to get a
 * descending order, so it follows time only while these strings share one sortable format. Every
 * event needs a publishedAt: the exclamation marks silence the compiler, and a missing value would
 * throw while the module loads. Events with equal values keep the order of the sources.
 */
import type { HubEvent } from '../../app/_core/data/records/article.ts'
import { article, type ArticleRecord } from './articles.ts'
import { inDays } from './days.ts'
import { calendar } from './events.calendar.ts'
import { eventsOnAir, webinarCard } from './events.on-air.ts'
import { pageLink, paragraphs } from './html.ts'
import { hubTags } from './tags.ts'
import type { Whole } from './whole.ts'

/**
 * Open evening 302 and resuscitation afternoon 303 take place at the same address and refer to
 * this one object, so a change to it moves both.
 */
const lindelaan = { latitude: 50.9513, longitude: 3.8721 }

/**
 * The on-air list takes this type from here while this module takes its values from there. That
 * works because the type import disappears at run time.
 */
export type EventRecord = Whole<ArticleRecord<HubEvent>, 'endsAt'>

/**
 * Starts and ends are fractions of days: 2 to 2.05 is 0.05 × 24 × 60 = 72 minutes, and 9 to 9.15
 * is 216 minutes. The summer school ran from -120 to -118, two whole days. Its status stands after
 * the spread of article(), so EXPIRED wins over a status from there; keep that order. The link in
 * event 301 works inside a paragraph because paragraphs() does not escape its texts.
 */
const highlights: EventRecord[] = [
  {
    ...article(
      [301, 'pain-without-words', 'EVENTS'],
      inDays(-6),
      {
        title: 'Pain that has no words',
        excerpt: 'Ingrid Maesen shows three ways to see pain in people who cannot tell you.',
        content:
          paragraphs(
            'An hour with films from the ward, and time for your own cases. Bring one.',
            'You can listen on the tram: the slides are in the library afterwards.',
            `Not a member yet? ${pageLink('webinars', 'Register as a guest')}.`,
          ) + webinarCard,
      },
      [hubTags.dementia],
    ),
    eventType: 'WEBINAR',
    startsAt: inDays(2),
    endsAt: inDays(2.05),
    internalWebinarId: 'pain-without-words',
    shorternUrl: 'pain',
  },
  {
    ...article(
      [302, 'open-evening', 'EVENTS'],
      inDays(-12),
      {
        title: 'Open evening at the academy',
        excerpt: 'Soup, short lessons and the people behind them. Follow it from home if you like.',
        content: paragraphs(
          'Walk in from six. At half past seven Tomas brings a choking doll back to life, twice.',
        ),
      },
      [hubTags.team, hubTags.families],
    ),
    eventType: 'BOTH',
    startsAt: inDays(9),
    endsAt: inDays(9.15),
    address: 'Lindelaan 12, Oudmere',
    location: lindelaan,
  },
  {
    ...article(
      [303, 'resuscitation-afternoon', 'EVENTS'],
      inDays(-20),
      {
        title: 'An afternoon of resuscitation',
        excerpt: 'Twelve places, six dolls, no slides.',
        content: paragraphs(
          'Wear something in which you can kneel. The exam counts for your file.',
        ),
      },
      [hubTags.firstAid],
    ),
    eventType: 'EVENT',
    startsAt: inDays(23),
    endsAt: inDays(23.15),
    address: 'Lindelaan 12, Oudmere',
    location: lindelaan,
  },
  {
    ...article(
      [304, 'summer-school', 'EVENTS'],
      inDays(-150),
      {
        title: 'Summer school',
        excerpt: 'Three days by the sea, with eighty colleagues.',
        content: paragraphs('It rained, and nobody left early. Until next year!'),
        image: 904,
      },
      [hubTags.team],
    ),
    status: 'EXPIRED',
    eventType: 'EVENT',
    startsAt: inDays(-120),
    endsAt: inDays(-118),
    address: 'Zeedijk 80, Oostduin',
  },
]

/** All events of the demo hub. Those that were published last come first. */
export const events = [...highlights, ...eventsOnAir, ...calendar].sort((one, other) =>
  other.publishedAt!.localeCompare(one.publishedAt!),
)
