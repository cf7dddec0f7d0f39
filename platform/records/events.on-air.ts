/*
 * Builds four demo events whose times are day offsets, so they keep their place around the present
 * instead of growing old. Each record spreads the result of article() first and then adds the
 * event fields, so a field written after the spread wins over one of the same name. The two markup
 * strings are joined to an event's paragraphs with +, and the webinar's state is not stored in the
 * record: the markup reads it from vm.webinar when it is shown. EventRecord is a type-only import,
 * so it adds no loading cycle with events.ts, which imports values from here.
 */
import { article } from './articles.ts'
import { inDays } from './days.ts'
import type { EventRecord } from './events.ts'
import { paragraphs } from './html.ts'
import { hubTags } from './tags.ts'

/**
 * The item expression is resolved in the view that shows the content, so that view must offer
 * vm.webinar. Exported because the first highlight in events.ts ends with the same card.
 */
export const webinarCard = '<cavora-webinars-item item="vm.webinar"></cavora-webinars-item>'

/**
 * The backticks are there for the quotes: the markup contains both double and single ones. Nothing
 * is interpolated. The box is disabled for every status except LIVE, and the token is the
 * internalWebinarId of the event that is shown.
 */
const questionBox = `<cavora-webinars-question token="vm.item.internalWebinarId" is-disabled="vm.webinar.status !== 'LIVE'"></cavora-webinars-question>`

/** Events whose webinar is live, ready, finished or cancelled. */
export const eventsOnAir: EventRecord[] = [
  {
    ...article(
      [305, 'night-shift-live', 'EVENTS'],
      inDays(-8),
      {
        title: 'Live from the night shift',
        excerpt: 'What do you do at three in the morning, alone with forty residents?',
        content:
          paragraphs('Tomas and Amira answer whatever you ask, for as long as you ask.') +
          questionBox,
      },
      [hubTags.team],
    ),
    eventType: 'WEBINAR',
    startsAt: inDays(-0.01),
    endsAt: inDays(0.5),
    internalWebinarId: 'night-shift-live',
  },
  {
    ...article(
      [306, 'family-evening', 'EVENTS'],
      inDays(-10),
      {
        title: 'An evening with the families',
        excerpt: 'In the town hall, or on your own sofa: what sons and daughters want us to know.',
        content: paragraphs('Three families tell their story. We listen first, and talk after.'),
      },
      [hubTags.families],
    ),
    eventType: 'BOTH',
    startsAt: inDays(5),
    endsAt: inDays(5.1),
    address: 'Markt 1, Oudmere',
    location: { latitude: 50.9466, longitude: 3.8657 },
    internalWebinarId: 'family-evening',
  },
  {
    ...article(
      [307, 'rhythm-of-a-heart', 'EVENTS'],
      inDays(-30),
      {
        title: 'The rhythm of a heart',
        excerpt: 'Missed it? The recording is here.',
        content:
          paragraphs('Tomas shows how fast to push, and which songs keep you in time.') +
          webinarCard,
      },
      [hubTags.firstAid],
    ),
    eventType: 'WEBINAR',
    startsAt: inDays(-7),
    endsAt: inDays(-6.95),
    internalWebinarId: 'rhythm-of-a-heart',
  },
  {
    ...article([308, 'new-pill-trolley', 'EVENTS'], inDays(-34), {
      title: 'Meet the new pill trolley',
      excerpt: 'Called off: the trolley is late.',
      content: paragraphs('We try again when it has arrived.'),
    }),
    eventType: 'WEBINAR',
    startsAt: inDays(-4),
    endsAt: inDays(-3.95),
    internalWebinarId: 'new-pill-trolley',
  },
]
