import videojs from 'video.js'
import type MenuButtonType from 'video.js/dist/types/menu/menu-button'
import type MenuItemType from 'video.js/dist/types/menu/menu-item'
import { translate } from '@/_core/i18n/translate'
import type { PlayerHandle } from './player'
import type { VideoSource } from './video-sources'

const MenuButton = videojs.getComponent('MenuButton') as unknown as typeof MenuButtonType
const MenuItem = videojs.getComponent('MenuItem') as unknown as typeof MenuItemType

class QualityItem extends MenuItem {
  override handleClick() {
    this.options_.choose()
  }
}

class QualityMenu extends MenuButton {
  override createItems(): MenuItemType[] {
    return this.options_.createItems()
  }
}

/**
 * Adds a menu of video qualities to the player, so that users can save data. The first source is selected.
 */
export function addQualityMenu(
  player: PlayerHandle,
  sources: VideoSource[],
  onChoose: (source: VideoSource) => void,
) {
  const items = sources.map((source, index) => {
    const choose = () => {
      for (const item of items) item.selected(item === items[index])
      onChoose(source)
    }
    const options = { label: source.label, selectable: true, selected: index === 0 }
    return new QualityItem(player, { ...options, choose })
  })
  const menu = new QualityMenu(player, { createItems: () => items })
  menu.menuButton_.controlText(translate('VIDEO_PLAYER.QUALITY'))
  menu.el().querySelector('.vjs-icon-placeholder')?.classList.add('vjs-icon-hd')

  const bar = player.getChild('ControlBar')!
  bar.addChild(menu, {}, bar.children().length - 1)
}
