import { hubTags } from './tags.ts'

/** Only the search tells of them. Each kind counts its ids by itself: news have this one too. */
export const products = [
  {
    id: 202,
    slug: 'pocket-card-holder',
    type: 'PRODUCT' as const,
    content: {
      title: 'A holder for your pocket cards',
      description:
        'Washable, with a clip for the uniform. It takes ten cards the size of a badge. Ask the desk for one.',
    },
    tags: [hubTags.medication],
  },
]
