import { hubTags } from './tags.ts'

/**
 * The products that the search can find. One has the same id as a news article, because ids are unique only
 * within a type of record.
 */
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
