import { button, field, hubPage, role, type Screen } from './screen.ts'

// prettier-ignore
export const events: Screen[] = [
  { name: 'list of events', who: 'visitor', address: 'events', needs: ['internalWebinarId', 'location'], shows: role('article') },
  { name: 'event', who: 'Amira', address: 'events/pain-without-words', needs: ['eventType', 'internalWebinarId', 'administrator', 'content.content'], shows: button('Invite a friend') },
  { name: 'webinar', who: 'Amira', address: 'webinars/night-shift-live', shows: button('Overview') },
  {
    name: 'page with the widgets of webinars',
    who: 'visitor',
    ...hubPage(
      `<cavora-webinars-registration token="pain-without-words"></cavora-webinars-registration>
      <cavora-webinars-question token="night-shift-live"></cavora-webinars-question>
      <cavora-events-page></cavora-events-page>`,
    ),
    shows: field('First Name'),
  },
]
