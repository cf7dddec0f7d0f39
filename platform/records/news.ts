/*
 * Assembles the news of the demo hub: five articles written out in full, followed by the generated
 * ones from older-news.ts. Each goes through the article helper, which takes an id, slug and type
 * as one tuple, then a date, the content and the tags. Dates are offsets in days passed to inDays
 * when the module loads, so the news keeps its age relative to that moment instead of growing
 * stale.
 */
import { article } from './articles.ts'
import { inDays } from './days.ts'
import { paragraphs } from './html.ts'
import { olderNews } from './older-news.ts'
import { pictures } from './pictures.ts'
import { hubTags } from './tags.ts'

/**
 * The list runs from newest to oldest: offsets of 1, 4, 9, 16 and 31 days back, then the older
 * articles from 40 days on. A new entry has to go where its date belongs, because nothing here
 * sorts the list. Ids 201 to 205 leave room up to 209, as the generated articles start at 210.
 * Some texts refer to other records, such as the card under Protocols, which is library item 511,
 * and The corridor, which is network 31.
 */
export const news = [
  article(
    [201, 'care-in-the-last-phase', 'NEWS'],
    inDays(-1),
    {
      title: 'Care in the last phase, taught on your own ward',
      excerpt: 'From this spring Ingrid comes to you: three mornings, eight colleagues, one table.',
      content: paragraphs(
        'Nobody learns to sit with a dying person from a slide. So the course comes to the ward: three mornings in three weeks, with the people you work with and the residents you know.',
        'Teams of up to eight can ask for a place. <strong>Homes that never took part go first.</strong>',
      ),
      image: pictures.lastPhase,
    },
    [hubTags.team],
  ),
  article(
    [202, 'the-pocket-card', 'NEWS'],
    inDays(-4),
    {
      title: 'The card for your medication round is here',
      excerpt: 'Five questions, the size of a badge. Print it, or ask the desk for a printed one.',
      content: paragraphs(
        'In the pilot, four wards caught twice as many mix-ups before the tablet reached the resident. None of them needed more time for the round.',
        'You find the card in the library, under Protocols.',
      ),
      image: pictures.medication,
    },
    [hubTags.medication],
  ),
  article(
    [203, 'a-song-for-every-morning', 'NEWS'],
    inDays(-9),
    {
      title: 'A song for every morning',
      excerpt: 'What happened when one living room began to sing while washing.',
      content: paragraphs(
        'Mrs. Peeters had not let anybody near her hair for weeks. Then Lucas hummed a waltz, and she lifted her chin.',
        'The home in Oudmere now has a song for each resident, written on the door. Six other homes have asked for the list.',
      ),
      image: pictures.dementia,
    },
    [hubTags.dementia, hubTags.families],
  ),
  article(
    [204, 'thank-you-night-shift', 'NEWS'],
    inDays(-16),
    {
      title: 'Thank you, night shift',
      excerpt: 'You asked for lessons that fit between two rounds. Here are the first four.',
      content: paragraphs(
        'Ten minutes each, with the sound off if you like, and they wait where you left them when a bell rings.',
      ),
      image: 903,
    },
    [hubTags.night, hubTags.team],
  ),
  article(
    [205, 'forty-homes', 'NEWS'],
    inDays(-31),
    {
      title: 'We are forty homes now',
      excerpt: 'Welcome to the teams of Lindehof and De Brug.',
      content: paragraphs(
        'Together we are 2,140 people who care for people. Say hello in The corridor: somebody there has had your question before.',
      ),
      image: pictures.academy,
    },
    [hubTags.team],
  ),
  ...olderNews,
]
