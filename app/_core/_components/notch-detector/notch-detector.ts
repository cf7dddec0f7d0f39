/** Height and width, in pixels of the device, of the screens with a notch. */
const notchedScreens = ['2436x1125', '2688x1242', '1792x828', '2732x2048', '2388x1668']

const sideByAngle: Record<number, string> = { 0: 'top', 180: 'bottom', 90: 'left', [-90]: 'right' }
const sideByType: Record<string, string> = {
  'portrait-primary': 'top',
  'portrait-secondary': 'bottom',
  'landscape-primary': 'left',
  'landscape-secondary': 'right',
}

/** Marks the body of the page on an iPhone with a notch, and the side on which the notch is. */
export function notchDetector() {
  if (!hasNotch()) return
  markSide()
  window.addEventListener('orientationchange', markSide)
}

function hasNotch() {
  const { height, width } = window.screen
  const ratio = window.devicePixelRatio || 1
  return (
    /iPad|iPhone|iPod/.test(navigator.userAgent) &&
    notchedScreens.includes(`${height * ratio}x${width * ratio}`)
  )
}

function markSide() {
  const side = sideByAngle[window.orientation] ?? sideByType[window.screen.orientation?.type]
  const { classList } = document.body
  classList.add('iphoneX', 'has-notch')
  for (const name of Object.values(sideByType)) classList.toggle(`notch-${name}`, name === side)
}
