import { button, field, hubPage, role, type Screen } from './screen.ts'

// prettier-ignore
export const portal: Screen[] = [
  { name: 'list of news', who: 'visitor', address: 'news', landmark: role('article') },
  { name: 'news article', who: 'visitor', address: 'news/the-pocket-card', landmark: role('article') },
  { name: 'tag', who: 'visitor', address: 'tags/medication', landmark: role('article') },
  { name: 'search', who: 'Noor', address: 'search?types=course&types=step', landmark: role('article') },
  { name: 'library of the hub', who: 'Noor', address: 'library?path=protocols', requiredFields: ['approved'], landmark: role('article') },
  { name: 'page with cards', who: 'visitor', address: 'pages/discover', requiredFields: ['content.content'], reliableRequests: ['GET /qln/v2/hubs/demo/pages/discover'], landmark: button('Search') },
  { name: 'page with news and a contact form', who: 'Noor', ...hubPage('<cavora-contact-page to="desk"></cavora-contact-page><cavora-news-page limit="many"></cavora-news-page>'), landmark: field('Hospital') },
]
