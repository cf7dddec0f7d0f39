import { hubTags } from './tags.ts'

/** Appear only in search results. A news article also has this id: ids are unique only within a type. */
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
