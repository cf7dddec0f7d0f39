import { button, hubPage, learner, link, listed, role, text, type Screen } from './screen.ts'

// prettier-ignore
export const pages: Screen[] = [
  { name: 'page without its text', who: 'visitor', address: 'pages/about', requiredFields: ['content'], landmark: text('about') },
  { name: 'page that greets the user by name', who: 'Noor', address: 'pages/about', requiredFields: ['content.content'], landmark: text('Good to have you') },
  { name: 'page of a course', who: 'Noor', address: 'course/first-aid/pages/about', requiredFields: ['content.content'], landmark: link('Read more') },
  { name: 'library', who: 'Amira', ...hubPage('<cavora-library></cavora-library>', 'role', 'permissions'), landmark: button('Add') },
  { name: 'file of a library', who: 'Noor', ...hubPage('<cavora-library path="protocols"></cavora-library>', 'fileId', 'path'), taps: [/^(File|When somebody chokes)$/], landmark: button('Download') },
  {
    name: 'page with widgets',
    who: 'Noor',
    ...hubPage(
      `<cavora-banner></cavora-banner>
      <cavora-courses></cavora-courses>
      <cavora-course-view course="courses[0]"></cavora-course-view>
      <cavora-steps-list course="courses[0]"></cavora-steps-list>
      <cavora-links></cavora-links>
      <cavora-library path="hub.country"></cavora-library>
      <video-player type="orvane" video-id="9001"></video-player>`,
      ...listed, ...learner, 'status', 'menu', 'visibility',
    ),
    landmark: role('progressbar'),
  },
]
