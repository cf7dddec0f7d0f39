import { button, learner, role, text, type Screen } from './screen.ts'

const exam = [...learner, 'instancies.status', 'questions', 'submissions']
const classroom = 'course/first-aid/classroom'

// prettier-ignore
export const courses: Screen[] = [
  { name: 'enrolment', who: 'Noor', address: 'course/living-with-dementia/enroll', shows: role('checkbox') },
  { name: 'request for more time', who: 'Noor', address: 'course/clean-hands/classroom', needs: [...learner, 'courses.expirationDate'], shows: role('dialog') },

  { name: 'content step', who: 'Noor', address: `${classroom}/1204`, needs: learner, shows: button('Next step') },
  { name: 'steps of a course', who: 'Noor', address: `${classroom}/1204`, needs: learner, taps: ['Steps'], shows: role('progressbar') },
  { name: 'discussion board', who: 'Noor', address: `${classroom}/1204`, needs: [...learner, 'topics'], taps: ['Discussion Board'], shows: (page) => page.locator('.argument') },
  { name: 'library of a step', who: 'Noor', address: `${classroom}/1204`, needs: [...learner, 'hasAttachedLibraryFiles'], taps: ['Library'], shows: (page) => page.locator('.items button') },
  { name: 'survey', who: 'Noor', address: `${classroom}/1206`, needs: [...learner, 'questions'], shows: role('textbox') },
  { name: 'exam before its start', who: 'Noor', address: `${classroom}/1209`, needs: learner, shows: button('Next step') },
  { name: 'multiple choice', who: 'Noor', address: `${classroom}/1207`, needs: [...exam, 'questions.booleanAnswers'], taps: ['Start Exam'], shows: role('radio') },
  { name: 'exam', who: 'Noor', address: `${classroom}/1209`, needs: exam, taps: ['Start Exam'], shows: role('textbox') },
  { name: 'upload in an exam', who: 'Noor', address: `${classroom}/1209`, needs: [...exam, 'submissions.type'], taps: ['Start Exam', '2.'], shows: button(/^(File|Take a picture)$/) },
  { name: 'feedback on an exam', who: 'Noor', address: 'course/medication-safety/classroom/1803', needs: exam, taps: ['Results', 'Finished'], shows: text('Your score') },
  { name: 'certificate to issue', who: 'Noor', address: `${classroom}/1210`, needs: learner, shows: button('Issue your certificate') },
  { name: 'certificate', who: 'Lucas', address: 'course/living-with-dementia/classroom/1506', needs: [...learner, 'fileId'], shows: button('Download your certificate') },
]
