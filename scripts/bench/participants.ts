import { go } from './actions.ts'
import { ms, type Scene } from './scene.ts'

export const participants: Scene = {
  about: 'a page of 100 participants',
  slowdown: 4,
  isMember: true,
  async measure({ phone, platform }) {
    const manager = { role: { id: 1, name: 'Manager' }, permissions: ['HUB_PARTICIPANT'] }
    for (const { rights } of platform.records.members) Object.assign(rights, manager)
    await phone.start('pages/faq', 'details')
    const list = go('contacts/management/list?limit=100')
    const [page] = await phone.fromAnswer('/participants', list, '.page-bar')
    return { 'from the answer to the screen': ms(page) }
  },
}
