/*
 * Draws the posters once, when the module is loaded, and keeps the finished bytes by file id.
 * Lines start at 220 points from the top and follow 60 points apart, so the fifth is at 460. A
 * page of 595 points holds seven of them: the eighth would be at 640, below the edge.
 */
import { createPdf, paper } from './pdf.ts'

/**
 * Colours the band behind the title, whose text is white, so it has to stay dark.
 */
const color = '#1D486C'

/** Creates a PDF of a poster with a title and a few lines. */
const drawSheet = (title: string, ...lines: string[]) =>
  createPdf(
    [{ x: 0, y: 0, width: paper.width, height: 150, color }],
    [
      { text: title, x: 60, y: 92, size: 36, isBold: true, color: '#FFFFFF' },
      ...lines.map((text, index) => ({ text, x: 60, y: 220 + 60 * index, size: 26 })),
    ],
  )

/** The PDF files in the demo hub's libraries, by file id. */
export const sheets = new Map([
  [
    9511,
    drawSheet(
      'The medication round',
      'The right resident: ask for the name.',
      'The right medicine: read the label three times.',
      'The right dose: count aloud.',
      'The right time: within the hour.',
      'The right way: swallow, drop or patch?',
    ),
  ],
  [
    9512,
    drawSheet(
      'When somebody chokes',
      'Ask them to cough.',
      'Five blows between the shoulder blades.',
      'Five thrusts under the ribs.',
      'Again, until the airway is free.',
      'One helps, one calls 112.',
    ),
  ],
  [
    9521,
    drawSheet(
      'The first three minutes',
      'Is it safe to go near?',
      'Do they answer? Do they breathe?',
      'Call 112, send for the defibrillator.',
      'Push hard and fast: a hundred times a minute.',
    ),
  ],
])
