import { fillTemplate, maxValueCharacters, type TemplateText } from './template-text'

interface CharacterBudget {
  left: number
  /** The number of characters that each text of the page took when it was last filled in. */
  taken: Map<TemplateText, number>
}

/**
 * How many more characters the expressions of each page can add. The key is the object with the values
 * that these expressions can use.
 */
const budgets = new WeakMap<object, CharacterBudget>()

function budgetOf(names: object) {
  if (!budgets.has(names)) budgets.set(names, { left: maxValueCharacters, taken: new Map() })
  return budgets.get(names)!
}

/**
 * Counts the texts in a part of a page, such as the content of a widget, towards the character limit of
 * the whole page.
 */
export const shareCharacterLimit = (page: object, part: object) =>
  void budgets.set(part, budgetOf(page))

/**
 * Fills in the expressions in a text of a page. All texts of a page share one character limit: a thousand
 * long ones would freeze the app.
 */
export function fillPageText(template: TemplateText, names: object): string {
  const budget = budgetOf(names)
  budget.left += budget.taken.get(template) ?? 0
  const text = fillTemplate(template, names, budget.left)
  budget.left -= text.length
  budget.taken.set(template, text.length)
  return text
}
