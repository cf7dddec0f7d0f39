import { button, link, listed, type Screen } from './screen.ts'

// prettier-ignore
export const introduction: Screen[] = [
  { name: 'welcome', who: 'visitor', address: 'introduction/welcome', shows: button('Login') },
  { name: 'features', who: 'visitor', address: 'introduction/features', shows: button('All Courses') },
  { name: 'courses', who: 'visitor', address: 'introduction/courses', needs: listed, shows: button('Subscribe') },
  { name: 'welcome to a course', who: 'visitor', address: 'course/first-aid', shows: button('Login') },
  { name: 'features of a course', who: 'visitor', address: 'course/first-aid/introduction/features', shows: link('Read more') },
  { name: 'error', who: 'visitor', address: 'errors/unknown', shows: button('Try Again') },
]
