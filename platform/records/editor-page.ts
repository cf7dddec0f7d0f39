/*
 * Builds one HTML string, `editorPage`, in which an example appears twice: as readable source and
 * as live markup for the page to run. Each entry of `groups` holds a title, an explanation and
 * strings of finished HTML, made by `example` or, for plain links, by `list`. The groups then
 * become sections in array order, joined without separators after an opening paragraph. Template
 * literals are filled once, when the module loads, while expressions between double braces are
 * left for the page to evaluate. Examples can share names: one widget stores its result and a
 * later example reads it.
 */
import { localDeployment } from '../../settings/deployment.ts'
import { tune } from '../media/tune.ts'
import { heartRhythmVideo } from './files.ts'
import { escaped, list, pageLink, paragraphs } from './html.ts'
import { pictures } from './pictures.ts'

/**
 * Returns an example of page markup for editors: first the markup itself, then the result that readers see.
 */
const example = (about: string, markup: string) => {
  // Put an invisible tag between double braces. Otherwise the page would evaluate the expression between them
  // instead of showing it.
  const code = escaped(markup).replaceAll('{{', '{<wbr>{')
  // `code` is text to read, while `markup` goes in a second time unchanged, outside the code
  // element, so that the page runs it. An example must therefore be balanced, since an element
  // left open would swallow the sections after it. `about` is inserted as it is, so a heading with
  // an angle bracket or an ampersand has to be written as HTML. In the first example, the reader
  // sees the expression hub.content.name between its braces, then the name itself in the sentence
  // below, because only the first copy has its opening braces split.
  return `<h3>${about}</h3><p><code>${code}</code></p>${markup}`
}

/**
 * The address of the academy picture, built from the image host of the local deployment and the
 * file id. It ends without a query, because examples append their own: one adds ?width=300 for a
 * small image, and another adds a width in double braces, which the page fills in from
 * thumborWidth. The zoom example also uses the address bare, as the target of the closer look, so
 * a query added here would collide with those of the others. The host has to come without a
 * closing slash, since one follows it here.
 */
const picture = `${localDeployment.CAVORA_IMAGES_HOST}/${pictures.academy}/view`

/**
 * The middle parts of widget names, not texts to show. The example for the headings puts cavora-
 * before each and -page after it, so faq becomes the element cavora-faq-page. The six elements are
 * joined with spaces inside one div, in this order. Nothing here checks that such a widget exists:
 * a browser accepts an unknown element without an error, so a misspelt name would simply show
 * nothing. Opening and closing tag are made from the same name, which keeps the two alike.
 */
const headings = [
  'faq',
  'wiki',
  'terms-of-service',
  'privacy-policy',
  'cookie-policy',
  'legal-notice',
]

/**
 * The sections of the page, in reading order. In each tuple the first string is the title, the
 * second the explanation, and the rest are put below as they are, so the result of `list` can
 * stand among examples. Order matters beyond looks: the cards example in the first group stores
 * its result as `found`, and later examples read found.items[0] and found.tags, so they depend on
 * it. The same holds within an example, where `film` or `posters` is set by a widget and read in
 * the paragraph after it. A new name must not clash with these.
 */
const groups: [title: string, about: string, ...examples: string[]][] = [
  [
    'Texts, values and switches',
    'A text is what you write. Put what the app knows between two pairs of braces. A number, a list or a record is a value: write it, or say where it is. A switch is on when it has no value, or one that means yes.',
    example('Words of the app', '{{ hub.content.name }} has {{ courses.length }} courses.'),
    example(
      'A text stays as it is',
      '<cavora-events title="News / Events" limit="1" see-more="false"></cavora-events>',
    ),
    example(
      'A text with a word of the app in it',
      '<cavora-news title="New at {{ hub.content.name }}" limit="1" see-more="{{ !isLogged }}"></cavora-news>',
    ),
    example(
      'Hidden from who is signed in; what you put around it stays',
      '<cavora-wiki-page hide-default="{{ isLogged }}"><content-before>Good to have you.</content-before></cavora-wiki-page>',
    ),
    example(
      'What a widget has read, by a name of your own',
      `<cavora-cards api="found" type="news" title="Just in" params="{ limit: 2 }" has-tags-selector="false"></cavora-cards>
      <p>The last {{ found.items.length }} of our news. <a href="{{ found.seeMoreHref }}">All that we have</a></p>`,
    ),
    example('A text of the app', '<span translate="HOW_TO_JOIN"></span>'),
    example('A size, as people read it', '{{ 1500000 | fileSize }}'),
  ],
  [
    'Links',
    'A link out of the hub asks first. One that leads to a screen of the app needs the name of that screen.',
    example(
      'Out of the hub',
      '<external-link href="https://www.example.org/">A guideline</external-link>',
    ),
    example('To a page of the hub', pageLink('faq', 'What others have asked')),
    example('Back to where the reader was', `<back-button states="['app.home']"></back-button>`),
  ],
  [
    'The hub itself',
    'Who you are, and the ways in. All of these take what you put around them, in content-before and content-after.',
    example('The face of the hub', '<cavora-banner></cavora-banner>'),
    example('About the hub', '<cavora-about has-read-more="true"></cavora-about>'),
    example('The same for a page of its own', '<cavora-about-page></cavora-about-page>'),
    example('How to join', '<cavora-how-to-join></cavora-how-to-join>'),
    example(
      'The pages at the foot of a screen',
      `<cavora-links ignore-course="true" open-modal="true" remove-links="['disclaimer']"></cavora-links>`,
    ),
    example(
      'The headings of the pages that every hub needs',
      `<div>${headings.map((name) => `<cavora-${name}-page></cavora-${name}-page>`).join(' ')}</div>`,
    ),
    example('The languages', '<cavora-language-switcher></cavora-language-switcher>'),
    example(
      'The links that the hub has set up',
      '<hooks hub="hub.slug" has-hooks="hasLinks"></hooks><p>{{ hasLinks ? "" : "There are none for phones." }}</p>',
    ),
  ],
  [
    'News, events and all that the hub holds',
    'Lists without an end want a page of their own.',
    example(
      'Cards of one kind, or under some tags',
      `<cavora-cards title="On medication" tags="['medication']" types="['BLOG', 'LIBRARY_FILE']" mode="MODULE" params="{ limit: 2 }" has-type has-action has-types-selector></cavora-cards>`,
    ),
    example(
      'One card',
      '<cavora-cards-item item="found.items[0]" has-type="true"></cavora-cards-item>',
    ),
    example(
      'One piece of news, with its pictures',
      '<feed-news-item item="found.items[0]"></feed-news-item>',
    ),
    example(
      'One event, with its map or film',
      `<cavora-cards api="coming" type="events" hide-default></cavora-cards>
      <feed-events-item item="coming.items[0]"></feed-events-item>`,
    ),
    example('Tags', `<cavora-tags items="hub.tags || found.tags"></cavora-tags>`),
    example('Kinds of content', '<cavora-types></cavora-types>'),
    example('The search', '<cavora-search></cavora-search>'),
    list(
      pageLink('all-news', 'All news'),
      pageLink('calendar', 'All events'),
      pageLink('everything', 'All cards'),
      pageLink('search', 'The search with its results'),
    ),
  ],
  [
    'Courses',
    'Say which course by its place in the list, or by its slug where a widget asks for that.',
    example('One course', '<cavora-courses-item course="courses[0]" short></cavora-courses-item>'),
    example('All that the reader may see', '<cavora-courses mode="LIST"></cavora-courses>'),
    example(
      'How long the reader has access',
      '<cavora-course-countdown course="medication-safety" primary-color="#1d486c" secondary-color="#ffffff"></cavora-course-countdown>',
    ),
    example(
      'How far the reader is',
      '<cavora-course-progress course="courses[0]" primary-color="#1d486c"></cavora-course-progress>',
    ),
    example('What it is about', '<cavora-course-view course="courses[0]"></cavora-course-view>'),
    example('Its steps', '<cavora-steps-list course="courses[0]"></cavora-steps-list>'),
    example(
      'Who reads the exams',
      '<cavora-evaluators course-id="12" course-slug="first-aid"></cavora-evaluators>',
    ),
  ],
  [
    'Pictures, films and files',
    'Files have a number, which the library tells.',
    example(
      'A picture of the library',
      `<files-img file-id="${pictures.firstAid}" format="thumbnail" width="300" height="200" title="First aid"></files-img>`,
    ),
    example(
      'A picture that is cut to its place',
      `<ratio-cover web-image-id="${pictures.academy}" web-ratio="3:1" mobile-image-id="${pictures.academy}" mobile-ratio="3:2" breakpoint="480"></ratio-cover>`,
    ),
    example(
      'A closer look',
      `<img zoom-view="${picture}" src="${picture}?width=300" alt="The academy">`,
    ),
    example(
      'A film',
      `<video-player type="orvane" video-id="${heartRhythmVideo}" state="film"></video-player>
      <p>{{ film.paused ? 'You have stopped it.' : 'Tap it.' }}</p>`,
    ),
    example(
      'The same with the controls of the phone',
      `<files-video file-id="${heartRhythmVideo}" width="300" height="169" title="The rhythm of a heart"></files-video>`,
    ),
    example('A recording', `<files-audio file-id="${tune.id}"></files-audio>`),
    example('A file to look at', '<button view-file="9512">Read the protocol</button>'),
    example(
      'A file to keep',
      '<files-download file-id="9512" title="The protocol"></files-download>',
    ),
    example(
      'A file of the reader',
      `<button files-selection="{ type: 'IMAGE' }" after-selection="chosen = files">Choose a picture</button>
      <p>{{ chosen[0].name || 'Nothing chosen yet.' }}</p>`,
    ),
    example(
      'A file for the hub',
      `<button filepicker options="image" on-select="poster = data">Choose a poster</button>
      <p>{{ poster[0].name || 'No poster yet.' }}</p>`,
    ),
    example(
      'A folder of the library',
      '<cavora-library hubs-slug="hub.slug" path="posters" items="posters"></cavora-library><p>{{ posters.length }} in here.</p>',
    ),
    example(
      'Places',
      `<map-visualization places="[{ latitude: 50.95, longitude: 3.87, title: 'The academy' }]"></map-visualization>`,
    ),
  ],
  [
    'People',
    'Only who is signed in sees people.',
    example(
      'A portrait',
      '<network-avatar avatar-id="user.id" width="64" height="64"></network-avatar>',
    ),
    example('The reader', '<profile-card></profile-card>'),
    example(
      'What the profile lacks',
      '<profile-progress profile="user.id" show-widget="true"></profile-progress>',
    ),
    example('Points', '<score-points-display points="50"></score-points-display>'),
    example(
      'A network to choose',
      '<network-select network="network"></network-select><p>{{ network.content.name }}</p>',
    ),
    example(
      'A link to content of the hub',
      '<button app-states after-selection="linked = states">Choose content</button><p>{{ linked.length || 0 }} chosen.</p>',
    ),
  ],
  [
    'Webinars',
    'By the token of the webinar, which its event tells.',
    example(
      'To register',
      '<cavora-webinars-registration token="pain-without-words"></cavora-webinars-registration>',
    ),
  ],
  [
    'How a page behaves',
    'These go around what you write, or onto an element of it.',
    example(
      'A strip to move with a finger',
      `<has-scroll scroll-type="horizontal"><p style="width: 40rem">One long line that nobody has to break, for pictures beside each other, or for a table.</p></has-scroll>`,
    ),
    example(
      'Pictures as wide as their place',
      `<div thumbor-size><img src="${picture}?width={{ thumborWidth }}" alt="The academy"></div>`,
    ),
    example(
      'The first lines of a long text',
      `<expand-text>${paragraphs('Whoever finds somebody on the floor stays with them, and calls. Ask what hurts before you lift. Look at the head, the wrists and the hips. Tell the nurse what you saw, and write it down before the shift ends. Tell the family the same day, in the same words.')}</expand-text>`,
    ),
    example(
      'A notice',
      '<uim-alert type="empty"><h2>Nothing here yet</h2><p>Come back on Monday.</p></uim-alert>',
    ),
    example('Gone without a connection', '<hide-offline>You are on line.</hide-offline>'),
    example(
      'A tap elsewhere',
      '<div document-close="taps = (taps || 0) + 1">You have tapped elsewhere {{ taps || 0 }} times.</div>',
    ),
    example('Not while the app waits', '<button disable-on-loading>Save</button>'),
  ],
]

/** A page for a hub's editors. It shows the widgets that they can use on a page, with their attributes. */
export const editorPage = [
  paragraphs('Everything on this page can stand on yours. Copy what is written above an example.'),
  ...groups.map(
    ([title, about, ...examples]) => `<h2>${title}</h2><p>${about}</p>${examples.join('')}`,
  ),
].join('')
