import { go, scrollTo } from './actions.ts'
import { megabytes, ms, type Scene } from './scene.ts'

const rows = 210

/** Measures the home feed: opens it, and scrolls through ten pages of it. */
export const homeFeed: Scene = {
  about: `the home feed, through ${rows} rows`,
  slowdown: 1,
  runs: 1,
  isMember: true,
  async measure({ phone, platform: { records } }) {
    const demo = records.entries.filter(
      ({ instanceId, parentToken }) => instanceId === 501 && !parentToken,
    )
    for (let count = 0; count < rows; count++) {
      records.entries.push({ ...demo[count % demo.length]!, token: `more-${count}` })
    }
    await phone.open('pages/faq', 'details')

    // The URLs from which the home feed loads its four lists. The patterns do not match requests for a single
    // record.
    const sources = ['/events/?', '/news/?', '/instances/threads', '/executions-pending?']
    const [first] = await phone.fromAnswer(sources, go('feed'), '.feed-row')
    const task = await phone.longestTask(() =>
      phone.play(scrollTo(`.feed > :nth-child(${rows} of .feed-row)`)),
    )
    return {
      'from the last answer to the first rows': ms(first),
      'longest task while scrolling': ms(task),
      'memory with all of them': megabytes(await phone.memory()),
    }
  },
}
