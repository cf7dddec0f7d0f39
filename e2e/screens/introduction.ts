import { button, link, listed, type Screen } from './screen.ts'

// prettier-ignore
export const introduction: Screen[] = [
  { name: 'welcome', who: 'visitor', address: 'introduction/welcome', landmark: button('Login') },
  { name: 'features', who: 'visitor', address: 'introduction/features', landmark: button('All Courses') },
  { name: 'courses', who: 'visitor', address: 'introduction/courses', requiredFields: listed, landmark: button('Subscribe') },
  { name: 'welcome to a course', who: 'visitor', address: 'course/first-aid', landmark: button('Login') },
  { name: 'features of a course', who: 'visitor', address: 'course/first-aid/introduction/features', landmark: link('Read more') },
  { name: 'error', who: 'visitor', address: 'errors/unknown', landmark: button('Try Again') },
]
