import { button, link, role, type Screen } from './screen.ts'

// prettier-ignore
export const programs: Screen[] = [
  { name: 'list of programmes', who: 'Noor', address: 'programs/', needs: ['metadata.group'], shows: link('Answered') },
  { name: 'answered programmes', who: 'Noor', address: 'programs/?filter=ANSWERED', shows: role('article') },
  { name: 'questions of a programme', who: 'Noor', address: 'programs/41-balance/run', needs: ['project.nodeDataArray.toId'], shows: button(/^(Next|Confirm)$/) },
  { name: 'answers to a programme', who: 'Noor', address: 'programs/show/41-answered-1', shows: role('article') },
]
