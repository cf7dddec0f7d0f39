import type { ProgramExecution } from '@/_core/data/records/program'

/**
 * Within an element, the colours of a programme take the place of the hub's:
 * `<section :style="programColor(program)">`. Where it has none, those of the hub stay.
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
