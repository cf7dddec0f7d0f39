/*
 * Builds the demo library as one flat list of folders and files. Nothing is nested: a file points
 * to its folder by repeating that folder's path, so the two strings have to stay equal. Two
 * helpers fill in the fields that records of a kind share, and entries that differ spread a
 * helper's result and override single fields after it. The same list holds items of the hub, of a
 * course and of a step, told apart by two optional fields.
 */
import type { LibraryItem } from '../../app/_core/data/records/library-item.ts'
import type { HubTag } from '../../app/_core/data/records/hub-tag.ts'
import type { Numbered } from './numbered.ts'
import { pictures } from './pictures.ts'
import { hubTags } from './tags.ts'
import type { Whole } from './whole.ts'

/** An item in the library of the hub, of a course or of a step. */
export interface LibraryRecord extends Numbered<Whole<LibraryItem, 'slug'>> {
  /**
   * Left out for items of the hub itself. Item 521 sets only this field and so belongs to a course
   * as a whole.
   */
  courseSlug?: string
  /**
   * Narrows an item to one step. Item 522 sets it together with the course slug: step 1204 of
   * first-aid.
   */
  stepId?: number
}

/**
 * Taken from the app's own item type, so that a change to the content there shows up here as a
 * type error.
 */
type Content = LibraryItem['content']

/**
 * The path doubles as the slug, so it must be unique among the folders. A subfolder spells out its
 * whole path, as in posters/pocket-cards, and has no other reference to its parent.
 */
const folder = (id: number, path: string, content: Content): LibraryRecord => ({
  id,
  slug: path,
  type: 'FOLDER',
  path,
  content,
  tags: [],
  writeRoles: [],
})

/**
 * Slug and file id both derive from the id: 511 gives the slug file-511 and the file id 9511. A
 * unique id therefore keeps all three unique, unless an entry overrides the file id.
 */
const file = (
  id: number,
  path: string,
  fileType: string,
  content: Content,
  tags: Numbered<HubTag>[] = [],
): LibraryRecord => ({
  id,
  slug: `file-${id}`,
  type: 'FILE',
  libraryFileType: 'FILE_BASED',
  fileType,
  fileId: 9000 + id,
  folder: { path },
  content,
  tags,
})

// prettier-ignore
const cards = [
  'After a fall', 'Fever at night', 'Low blood sugar', 'Chest pain', 'Short of breath', 'A nosebleed',
  'A burn', 'A skin tear', 'Sudden confusion', 'Signs of a stroke', 'A seizure', 'Too little to drink',
  'A blocked catheter', 'Pressure sores', 'Pain without words', 'A missed dose', 'A needle prick',
  'A resident is missing', 'Hot days', 'Stomach flu on the ward', 'Calling the doctor',
  'Calling the family', 'The handover',
]

/**
 * The 23 cards take the ids 540 to 562 from their position, so inserting a title in the middle
 * shifts the ids, slugs and file ids of those after it. Overrides must follow the spread to take
 * effect: item 514 drops file id 9514 in favour of a URL, and item 522 replaces 9522 with the id
 * of a picture.
 */
export const library: LibraryRecord[] = [
  folder(501, 'protocols', {
    title: 'Protocols',
    description: 'What we agreed on, on one page each.',
  }),
  folder(502, 'posters', { title: 'Posters', description: 'For the staff room door.' }),
  folder(503, 'posters/pocket-cards', {
    title: 'Pocket cards',
    description: 'One for each thing that can happen in a shift.',
  }),
  ...cards.map((title, index) =>
    file(540 + index, 'posters/pocket-cards', 'IMAGE', {
      title,
      description: 'What to do first, and whom to tell.',
    }),
  ),
  file(
    511,
    'protocols',
    'PDF',
    {
      title: 'The card for your medication round',
      description: 'Right resident, right medicine, right dose, right time, right way.',
    },
    [hubTags.medication],
  ),
  file(
    512,
    'protocols',
    'PDF',
    { title: 'When somebody chokes', description: 'Five blows, five thrusts, and who calls.' },
    [hubTags.firstAid],
  ),
  file(
    513,
    'posters',
    'IMAGE',
    { title: 'First hum, then help', description: 'A reminder for the morning wash.' },
    [hubTags.dementia],
  ),
  {
    ...file(514, '', 'OTHER', {
      title: 'The national poison line',
      description: 'Open day and night. Have the package at hand when you call.',
    }),
    libraryFileType: 'URL_BASED',
    fileId: undefined,
    url: 'https://example.org/poison-line',
  },
  {
    ...file(521, '', 'PDF', {
      title: 'The first three minutes, on paper',
      description: 'To hang beside the emergency bag.',
    }),
    courseSlug: 'first-aid',
  },
  {
    ...file(522, '', 'IMAGE', {
      title: 'Where to put your hands',
      description: 'The middle of the chest, lower half of the breastbone.',
    }),
    fileId: pictures.firstAid,
    courseSlug: 'first-aid',
    stepId: 1204,
  },
]
