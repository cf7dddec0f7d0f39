import type { HubTag } from '@/_core/data/records/hub-tag'
import { guardResult } from '@/_core/navigation/guard-result'
import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function TagsListController() {
  useScreenTitle('TAGS')
  const { name, params } = currentScreen.value
  const listed: string[] = params.tags ?? []
  return { tags: name === 'app.tags.read' ? [...listed, guardResult<HubTag>('tag')] : listed }
}
