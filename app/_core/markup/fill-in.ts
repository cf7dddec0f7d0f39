import type { Optional } from '../kernel/optional'
import { scope } from '../kernel/scope'
import { markupNames } from './markup-names'
import { fillTemplate, readTemplate } from './template-text'

/** The hub and course that a record belongs to, if they are not those of the current screen. */
type Owners = Optional<Record<'hub' | 'course', object>>

/**
 * Fills in the expressions in a title or another plain text by the hub's editors: "New at
 * {{ hub.content.name }}".
 */
export function fillIn(text?: string | null, owners: Owners = {}) {
  const template = readTemplate(String(text ?? ''))
  return typeof template === 'string' ? template : fillTemplate(template, namesFor(owners))
}

/**
 * Returns the values that expressions in an editor's text can use. The hub and the course are available
 * under several names, because editors have spelled them in many ways.
 */
function namesFor(owners: Owners) {
  const hub = owners.hub ?? scope.hub ?? {}
  const course = owners.course ?? scope.course ?? {}
  const hubs = { hub, HUB: hub, Hub: hub, cavora: hub, CAVORA: hub, Cavora: hub }
  const names = { ...hubs, course, COURSE: course, Course: course }
  return { ...markupNames(names), $ctrl: names, ctrl: names }
}
