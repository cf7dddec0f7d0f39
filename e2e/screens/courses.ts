import { button, learner, role, text, type Screen } from './screen.ts'

const exam = [...learner, 'instancies.status', 'questions', 'submissions']
const classroom = 'course/first-aid/classroom'

// prettier-ignore
export const courses: Screen[] = [
  { name: 'enrolment', who: 'Noor', address: 'course/living-with-dementia/enroll', landmark: role('checkbox') },
  { name: 'request for more time', who: 'Noor', address: 'course/clean-hands/classroom', requiredFields: [...learner, 'courses.expirationDate'], landmark: role('dialog') },

  { name: 'content step', who: 'Noor', address: `${classroom}/1204`, requiredFields: learner, landmark: button('Next step') },
  { name: 'steps of a course', who: 'Noor', address: `${classroom}/1204`, requiredFields: learner, taps: ['Steps'], landmark: role('progressbar') },
  { name: 'discussion board', who: 'Noor', address: `${classroom}/1204`, requiredFields: [...learner, 'topics'], taps: ['Discussion Board'], landmark: (page) => page.locator('.argument') },
  { name: 'library of a step', who: 'Noor', address: `${classroom}/1204`, requiredFields: [...learner, 'hasAttachedLibraryFiles'], taps: ['Library'], landmark: (page) => page.locator('.items button') },
  { name: 'survey', who: 'Noor', address: `${classroom}/1206`, requiredFields: [...learner, 'questions'], landmark: role('textbox') },
  { name: 'exam before its start', who: 'Noor', address: `${classroom}/1209`, requiredFields: learner, landmark: button('Next step') },
  { name: 'multiple choice', who: 'Noor', address: `${classroom}/1207`, requiredFields: [...exam, 'questions.booleanAnswers'], taps: ['Start Exam'], landmark: role('radio') },
  { name: 'exam', who: 'Noor', address: `${classroom}/1209`, requiredFields: exam, taps: ['Start Exam'], landmark: role('textbox') },
  { name: 'upload in an exam', who: 'Noor', address: `${classroom}/1209`, requiredFields: [...exam, 'submissions.type'], taps: ['Start Exam', '2.'], landmark: button(/^(File|Take a picture)$/) },
  { name: 'feedback on an exam', who: 'Noor', address: 'course/medication-safety/classroom/1803', requiredFields: exam, taps: ['Results', 'Finished'], landmark: text('Your score') },
  { name: 'certificate to issue', who: 'Noor', address: `${classroom}/1210`, requiredFields: learner, landmark: button('Issue your certificate') },
  { name: 'certificate', who: 'Lucas', address: 'course/living-with-dementia/classroom/1506', requiredFields: [...learner, 'fileId'], landmark: button('Download your certificate') },
]
