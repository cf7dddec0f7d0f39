/*
 * Fills a network's feed up to 200 entries, then measures the first drawing, the scrolling and the
 * memory at three moments. The records must be complete before the phone opens the app and
 * requests the feed.
 */
import { go, scrollTo } from './actions.ts'
import { megabytes, ms, type Scene } from './scene.ts'

const entries = 200

/** Measures the feed of a network: opens it, scrolls through ten pages of it, and leaves. */
export const networkFeed: Scene = {
  about: `a network's feed of ${entries} entries`,
  slowdown: 1,
  runs: 1,
  isMember: true,
  async measure({ phone, platform: { records } }) {
    const demo = records.entries.filter(
      ({ instanceId, parentToken, status }) =>
        instanceId === 501 && !parentToken && status !== 'DELETED',
    )
    // Counts on from the entries that exist and repeats them in turn: with 12 of them, number 12
    // copies the first one as `more-12`. There must be at least one to copy.
    for (let count = demo.length; count < entries; count++) {
      records.entries.push({ ...demo[count % demo.length]!, token: `more-${count}` })
    }
    await phone.open('pages/faq', 'details')
    const before = await phone.memory()

    const [page] = await phone.fromAnswer('/threads/global', go('network/501/global'), '.entry')
    const task = await phone.longestTask(() =>
      phone.play(scrollTo(`.entries > .entry:nth-child(${entries})`)),
    )
    const withAll = await phone.memory()
    // The feed must be left before the last call of `memory` below, which shows what remains of
    // it.
    await phone.show(go('pages/faq'), 'details')
    return {
      'from the answer to a page of 20': ms(page),
      'longest task while scrolling': ms(task),
      'memory before': megabytes(before),
      'with all of them': megabytes(withAll),
      'after leaving them': megabytes(await phone.memory()),
    }
  },
}
