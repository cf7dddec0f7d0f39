/** The screen sizes of the iPhones with a notch: height and width in physical pixels. */
const notchedScreens = ['2436x1125', '2688x1242', '1792x828', '2732x2048', '2388x1668']

const sideByAngle: Record<number, string> = { 0: 'top', 180: 'bottom', 90: 'left', [-90]: 'right' }
const sideByType: Record<string, string> = {
  'portrait-primary': 'top',
  'portrait-secondary': 'bottom',
  'landscape-primary': 'left',
  'landscape-secondary': 'right',
}

/** Adds classes to the body on an iPhone with a notch, one of them for the side of the notch. */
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
