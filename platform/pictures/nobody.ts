import { type Size, svg } from './frame.ts'

/** The portrait of people who have no picture: head and shoulders in grey. */
export const drawNobody = ({ width = 96, height = width }: Size) =>
  svg(
    width,
    height,
    [0, 0, 200, 200],
    `<path fill="#e9ecef" d="M0 0h200v200H0z"/>
    <g fill="#b4bcc4"><circle cx="100" cy="82" r="38"/><path d="M26 200c4-46 32-66 74-66s70 20 74 66z"/></g>`,
  )
