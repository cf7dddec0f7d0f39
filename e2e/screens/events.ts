import { button, field, hubPage, role, type Screen } from './screen.ts'

// prettier-ignore
export const events: Screen[] = [
  { name: 'list of events', who: 'visitor', address: 'events', requiredFields: ['internalWebinarId', 'location'], landmark: role('article') },
  { name: 'event', who: 'Amira', address: 'events/pain-without-words', requiredFields: ['eventType', 'internalWebinarId', 'administrator', 'content.content'], landmark: button('Invite a friend') },
  { name: 'webinar', who: 'Amira', address: 'webinars/night-shift-live', landmark: button('Overview') },
  {
    name: 'page with the widgets of webinars',
    who: 'visitor',
    ...hubPage(
      `<cavora-webinars-registration token="pain-without-words"></cavora-webinars-registration>
      <cavora-webinars-question token="night-shift-live"></cavora-webinars-question>
      <cavora-events-page></cavora-events-page>`,
    ),
    landmark: field('First Name'),
  },
]
