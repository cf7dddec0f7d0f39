import { field, hubPage, link, role, type Screen } from './screen.ts'

// prettier-ignore
export const portal: Screen[] = [
  { name: 'list of news', who: 'visitor', address: 'news', shows: role('article') },
  { name: 'news article', who: 'visitor', address: 'news/the-pocket-card', shows: role('article') },
  { name: 'tag', who: 'visitor', address: 'tags/medication', shows: role('article') },
  { name: 'search', who: 'Noor', address: 'search?types=course&types=step', shows: role('article') },
  { name: 'library of the hub', who: 'Noor', address: 'library?path=protocols', needs: ['approved'], shows: role('article') },
  { name: 'page with cards', who: 'visitor', address: 'pages/discover', needs: ['content.content'], spares: ['GET /qln/v2/hubs/demo/pages/discover'], shows: link('Cookie Policy') },
  { name: 'page with news and a contact form', who: 'Noor', ...hubPage('<cavora-contact-page to="desk"></cavora-contact-page><cavora-news-page limit="many"></cavora-news-page>'), shows: field('Hospital') },
]
