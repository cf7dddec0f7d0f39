import { DATA_PRELOAD } from '../config/data-preload'

/** Gives the hub's colours to the stylesheets: COLOR_PRIMARY becomes --color-primary. */
export function applyTheme() {
  for (const [name, color] of Object.entries(DATA_PRELOAD.theme)) {
    const variable = `--${name.toLowerCase().replaceAll('_', '-')}`
    document.documentElement.style.setProperty(variable, color)
  }
}
