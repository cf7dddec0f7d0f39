/*
 * Turns a compact table of twenty stories into complete news articles. Each row gives a title, an
 * excerpt, a tag and optionally extra markup, and the mapping derives id, slug, date and status
 * from the title and the position. The first story gets id 210 and a date 40 days back, the last
 * one id 229 and 211 days back. Moving a row therefore changes the id and date of that story and
 * of those it passes.
 */
import { localDeployment } from '../../settings/deployment.ts'
import { article } from './articles.ts'
import { inDays } from './days.ts'
import { paragraphs } from './html.ts'
import { pictures } from './pictures.ts'
import { hubTags } from './tags.ts'

/**
 * Short names keep each story on one line. The slug comes from the words of the title, so "Who
 * calls, who helps?" becomes who-calls-who-helps. A title needs at least one Latin letter, digit
 * or underscore, since the match would otherwise be null and the join would throw while the module
 * loads.
 */
const { dementia, families, firstAid, medication, night, team } = hubTags

/**
 * The counterpart of the foreign image below: its URL points to the files service of the local
 * deployment, with the picture's file id in the path. Like the other two snippets, it is appended
 * after the closing paragraph of a story. Rows without a snippet fall back to an empty text, so
 * that "undefined" does not end up in the content.
 */
const stored = `<img src="${localDeployment.CAVORA_API_HOST}/files/v1/${pictures.cleanHands}/view" alt="Hands under a tap">`
/**
 * An example of an image that the files service has not stored, like one from another web site. It is the
 * app's own logo, so that the demo hub needs no internet.
 */
const foreign = '<img src="images/orvane-cavora-logo.svg" alt="The sign of the platform">'
/**
 * The attribute values are expressions, an array and an object, so the text inside them needs
 * single quotes within the double quotes of the attribute.
 */
const widget = `<cavora-cards title="On first aid" tags="['first-aid']" params="{ limit: 3 }"></cavora-cards>`

// prettier-ignore
const stories = [
  ['Clean hands, counted', 'Nine of ten moments are used now. Last year it was six.', team, stored],
  ['The academy has an app', 'All courses fit into the pocket of your uniform.', team, foreign],
  ['A month of first aid', 'All that we have on it, in one place.', team, widget],
  ['Plans for the summer school', 'Two days in July. The programme follows.', team],
  ['A defibrillator on every floor', 'The last of the forty homes has hung theirs up.', firstAid],
  ['Sons and daughters tell', 'An evening on what it is like to visit.', families],
  ['The red vest works', 'Who wears it on the round is spoken to half as often.', medication],
  ['Soup at three in the morning', 'A kitchen that thinks of those who stay awake.', night],
  ['A door that looks like home', 'Residents find their room by the door of their old house.', dementia],
  ['Practice dolls on tour', 'They stay a week in each home. Book yours.', firstAid],
  ['Crushing tablets: the new list', 'Twelve medicines may no longer be crushed.', medication],
  ['A bed for those who keep watch', 'Families can stay the night in every home.', families],
  ['Less light, better sleep', 'What dimmed corridors did in six weeks.', night],
  ['The bus stop in the garden', 'A place to wait, and to be fetched for coffee.', dementia],
  ['A hundred certificates', 'The hundredth went to a cook.', team],
  ['Who calls, who helps?', 'Agree on it before the shift begins.', firstAid],
  ['The pharmacist visits', 'Bring the question that you never dared to ask.', medication],
  ['Letters from the grandchildren', 'A school class writes every month.', families],
  ['The quiet handover', 'Ten minutes, sitting down, with the door closed.', night],
  ['How it all began', 'Four homes, one table and a pot of coffee.', team],
] as const

/** News articles that fill a list of three pages. One of them is a draft. */
export const olderNews = stories.map(([title, excerpt, tag, more = ''], index) => ({
  ...article(
    [210 + index, title.toLowerCase().match(/\w+/g)!.join('-'), 'NEWS'],
    inDays(-40 - 9 * index),
    {
      title,
      excerpt,
      content: paragraphs('The desk tells you more, and who to talk to in your own home.') + more,
    },
    [tag],
  ),
  status: title.startsWith('Plans') ? 'DRAFT' : 'PUBLISHED',
}))
