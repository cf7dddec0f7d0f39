import { DATA_PRELOAD } from '../config/data-preload'

/** Sets colours, usually those of the hub, as CSS variables: COLOR_PRIMARY becomes --color-primary. */
export function applyTheme(theme: Record<string, string> = DATA_PRELOAD.theme) {
  for (const [name, color] of Object.entries(theme)) {
    const variable = `--${name.toLowerCase().replaceAll('_', '-')}`
    document.documentElement.style.setProperty(variable, color)
  }
}
