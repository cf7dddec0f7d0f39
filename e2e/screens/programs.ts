import { button, link, role, type Screen } from './screen.ts'

// prettier-ignore
export const programs: Screen[] = [
  { name: 'list of programmes', who: 'Noor', address: 'programs/', requiredFields: ['metadata.group'], landmark: link('Answered') },
  { name: 'answered programmes', who: 'Noor', address: 'programs/?filter=ANSWERED', landmark: role('article') },
  { name: 'questions of a programme', who: 'Noor', address: 'programs/41-balance/run', requiredFields: ['project.nodeDataArray.toId'], landmark: button(/^(Next|Confirm)$/) },
  { name: 'answers to a programme', who: 'Noor', address: 'programs/show/41-answered-1', landmark: role('article') },
]
