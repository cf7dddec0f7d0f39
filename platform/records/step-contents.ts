import { paragraphs } from './html.ts'

/** The HTML of content steps, by the id of the step; the others tell only their title. */
export const stepContents: Record<number, string> = {
  1204: paragraphs(
    'Kneel beside the chest, lock your elbows, and push down with your weight. Five centimetres, a hundred times a minute.',
  ),
}
