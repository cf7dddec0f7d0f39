import { hubPage, role, type Screen, text } from './screen.ts'

const manager = { who: 'Amira' as const, requiredFields: ['role', 'permissions'] }

export const participants: Screen[] = [
  {
    name: 'list of participants',
    ...manager,
    address: 'contacts/management/list',
    landmark: role('searchbox'),
  },
  {
    name: 'participant',
    ...manager,
    address: 'contacts/management/9041',
    landmark: text('Enrolled courses'),
  },
  {
    name: 'evaluators',
    who: 'visitor',
    ...hubPage(
      '<p>Our people</p><cavora-evaluators course-id="12"></cavora-evaluators>',
      'enabled',
    ),
    landmark: text('Our people'),
  },
]
