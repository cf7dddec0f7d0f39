/*
 * Lays out one landscape page: a coloured band along the left edge, a short coloured rule, and the
 * texts from the hub's name down to the identifier.
 */
import { createPdf, paper } from './pdf.ts'

interface Earned {
  hub: string
  learner: string
  /**
   * The colour needs the form "#RRGGBB", because `paint` reads three pairs of hexadecimal digits.
   */
  course: { title: string; color: string }
  issuedAt: string
  identifier: string
}

/** Draws the certificate that a learner gets for a completed course. */
export function drawCertificate({ hub, learner, course, issuedAt, identifier }: Earned) {
  const { title, color } = course
  const date = new Date(issuedAt).toLocaleDateString('en-GB', { dateStyle: 'long' })
  // Shared left edge of the rule and the texts, 56 points clear of the band, which is 40 wide.
  const x = 96
  return createPdf(
    [
      { x: 0, y: 0, width: 40, height: paper.height, color },
      { x, y: 400, width: 120, height: 3, color },
    ],
    [
      { text: hub, x, y: 96, size: 16, isBold: true, color },
      { text: 'Certificate', x, y: 190, size: 52, isBold: true },
      { text: learner, x, y: 270, size: 34 },
      { text: 'has completed the course', x, y: 315, size: 16 },
      { text: title, x, y: 360, size: 26, isBold: true },
      { text: date, x, y: 440, size: 14 },
      { text: identifier, x, y: 520, size: 10 },
    ],
  )
}
