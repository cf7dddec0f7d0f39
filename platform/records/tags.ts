/**
 * Defines each tag of the hub once, so that records refer to it by key and createRecords lists
 * them.
 */
export const hubTags = {
  dementia: { id: 81, slug: 'dementia', name: 'Dementia' },
  firstAid: { id: 82, slug: 'first-aid', name: 'First aid' },
  families: { id: 83, slug: 'families', name: 'Families' },
  medication: { id: 84, slug: 'medication', name: 'Medication' },
  night: { id: 85, slug: 'night-shift', name: 'Night shift' },
  team: { id: 86, slug: 'for-each-other', name: 'For each other' },
}
