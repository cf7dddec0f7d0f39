import { fillTemplate, maxValueCharacters, type TemplateText } from './template-text'

interface CharacterBudget {
  left: number
  /** The number of characters that each text of the page took when it was last filled in. */
  taken: Map<TemplateText, number>
}

/**
 * How many more characters the expressions of each page can add. Without a limit, a thousand long texts would
 * freeze the app. The key is the object with the values that the page's expressions can use.
 */
const budgets = new WeakMap<object, CharacterBudget>()

function budgetOf(names: object) {
  if (!budgets.has(names)) budgets.set(names, { left: maxValueCharacters, taken: new Map() })
  return budgets.get(names)!
}

/** Makes a part of a page, such as the content of a widget, share the character limit of the page. */
export const shareCharacterLimit = (page: object, part: object) =>
  void budgets.set(part, budgetOf(page))

/** Fills in the expressions in a text of a page, within the character limit that all its texts share. */
export function fillPageText(template: TemplateText, names: object): string {
  const budget = budgetOf(names)
  budget.left += budget.taken.get(template) ?? 0
  const text = fillTemplate(template, names, budget.left)
  budget.left -= text.length
  budget.taken.set(template, text.length)
  return text
}
