import { editorPage } from './editor-page.ts'
import { list, pageLink, paragraphs } from './html.ts'

/**
 * Pages of the demo hub that consist mainly of widgets, such as a search or a list of news. Each has a title
 * and its markup, by path.
 */
export const portalPages: Record<string, [title: string, content: string]> = {
  discover: [
    'What is new',
    `${paragraphs('News, events and everything else that the academy has for you.')}
    <cavora-search></cavora-search>
    <cavora-cookie-warning></cavora-cookie-warning>
    <cavora-about has-read-more="true"></cavora-about>
    <cavora-news limit="2"></cavora-news>
    <cavora-cards title="On medication" tags="['medication']" params="{ limit: 2 }" has-type has-action></cavora-cards>
    <h2>More</h2>
    ${list(
      pageLink('all-news', 'All our news'),
      pageLink('everything', 'Everything, by its tags'),
      pageLink('search', 'Search the academy'),
      pageLink('contact', 'Write to the desk'),
      pageLink('what-a-page-can-do', 'For editors: what a page can do'),
    )}
    <hr>
    <cavora-footer><content-after><cavora-language-switcher></cavora-language-switcher></content-after></cavora-footer>`,
  ],
  'all-news': ['All our news', '<cavora-news-page></cavora-news-page>'],
  everything: ['Everything', '<cavora-cards-page has-types-selector="true"></cavora-cards-page>'],
  search: ['Search the academy', '<cavora-search-page></cavora-search-page>'],
  contact: [
    'Write to the desk',
    `<cavora-about-page></cavora-about-page>
    <cavora-contact-page to="desk.team"></cavora-contact-page>
    <hr>
    <cavora-links insert-language-switcher="true"></cavora-links>`,
  ],
  'what-a-page-can-do': ['What a page can do', editorPage],
}
