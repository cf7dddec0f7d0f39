/*
 * Gives the members a manager's rights, then opens a list of 100 participants and times its first
 * and last card from the same answer.
 */
import { go } from './actions.ts'
import { ms, type Scene } from './scene.ts'

export const participants: Scene = {
  about: 'a page of 100 participants',
  slowdown: 4,
  isMember: true,
  async measure({ phone, platform }) {
    const manager = { role: { id: 1, name: 'Manager' }, permissions: ['HUB_PARTICIPANT'] }
    // Changes the rights objects in place, before the app opens, whichever member is signed in.
    for (const { rights } of platform.records.members) Object.assign(rights, manager)
    await phone.open('pages/faq', 'details')
    const list = go('contacts/management/list?limit=100')
    const [page, last] = await phone.fromAnswer(
      '/participants',
      list,
      '.user-card',
      '.user-card:nth-of-type(100)',
    )
    return { 'from the answer to the screen': ms(page), 'to the last card': ms(last) }
  },
}
