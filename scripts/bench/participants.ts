import { go } from './actions.ts'
import { ms, type Scene } from './scene.ts'

export const participants: Scene = {
  about: 'a page of 100 participants',
  slowdown: 4,
  isMember: true,
  async measure({ phone, platform }) {
    for (const { rights } of platform.records.members) rights.permissions = ['HUB_PARTICIPANT']
    await phone.start('pages/faq', 'details')
    const list = go('contacts/management/list?limit=100')
    const [page] = await phone.fromAnswer('/participants', list, '.page-bar')
    return { 'from the answer to the screen': ms(page) }
  },
}
