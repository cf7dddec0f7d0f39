import { chatScenes } from './chat.ts'
import { coldStart } from './cold-start.ts'
import { longCourse } from './long-course.ts'
import { eventScenes } from './events.ts'
import { homeFeed } from './landing.ts'
import { longPage } from './long-page.ts'
import { participants } from './participants.ts'
import { portal } from './portal.ts'
import { networkFeed } from './network.ts'
import { programScenes } from './programs.ts'
import type { Scene } from './scene.ts'
import { settingsScenes } from './settings.ts'

const slowPhone = 4

const memberStart: Scene = {
  about: "a member's cold start, up to the first rows of the feed",
  slowdown: slowPhone,
  isMember: true,
  runs: 5,
  measure: coldStart('.feed-row article'),
}

/**
 * All benchmark scenarios, by the name with which `npm run bench -- <name>` runs one. A feature can add its
 * own:
 *
 *     news: {
 *       about: 'the list of news',
 *       slowdown: slowPhone,
 *       isMember: true,
 *       async measure({ phone }) {
 *         await phone.open('pages/faq', 'details')
 *         const [page] = await phone.fromAnswer('/news', go('news'), '.card')
 *         const task = await phone.longestTask(() => phone.play(scrollTo('.card:nth-child(200)')))
 *         return { 'from the answer to the screen': ms(page), 'longest task': ms(task) }
 *       },
 *     },
 */
export const scenes: Record<string, Scene> = {
  start: {
    about: "a visitor's cold start",
    slowdown: slowPhone,
    runs: 5,
    measure: coldStart('.banner h1'),
  },
  'member-start': memberStart,
  'member-start-far': { ...memberStart, latency: 150 },
  'home-feed': homeFeed,
  'long-page': longPage,
  'long-course': longCourse,
  ...portal,
  participants,
  ...programScenes,
  'network-feed': networkFeed,
  ...chatScenes,
  ...eventScenes,
  ...settingsScenes,
}
