import type { ProgramExecution } from '@/_core/data/records/program'

/**
 * Returns CSS variables that replace the hub's colours by those of a programme within an element:
 * `<section :style="programColor(program)">`. Colours that the programme does not define stay the hub's.
 */
export function programColor({ metadata }: ProgramExecution) {
  const primary = metadata?.primaryColor || undefined
  const secondary = metadata?.secondaryColor || undefined
  return {
    '--color-primary': primary,
    '--color-primary-inverse': secondary,
    '--ion-color-primary': primary,
    '--ion-color-primary-shade': primary,
    '--ion-color-primary-tint': primary,
    '--ion-color-primary-contrast': secondary,
  }
}
