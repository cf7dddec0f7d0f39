/*
 * Builds the emblem as bare SVG elements in a box of 100 by 100, the one that `square` in
 * pictures.ts sets, once plain and once on a rounded tile.
 */
import { colors } from './colors.ts'

/** The emblem of the demo hub: the heart-shaped leaf of a lime tree. */
const leaf = `
  <path d="M50 86v12" stroke="${colors.brick}" stroke-width="5" stroke-linecap="round"/>
  <path d="M50 92C22 74 8 56 8 38 8 12 40 6 50 28 60 6 92 12 92 38c0 18-14 36-42 54z" fill="${colors.brick}"/>
  <path d="M50 28C60 6 92 12 92 38c0 18-14 36-42 54z" fill="${colors.coral}"/>
  <path d="M50 84V42M50 60l19-16M50 75l23-18M50 60 31 44M50 75 27 57" fill="none" stroke="${colors.cream}" stroke-width="3.4" stroke-linecap="round"/>`

export const logo = leaf

/**
 * Scaled by .66, the box of the leaf is 66 wide, and the shift of 17 centres it: 17 + 66 + 17 =
 * 100.
 */
export const icon = `
  <rect width="100" height="100" rx="24" fill="${colors.blue}"/>
  <g transform="translate(17 17) scale(.66)">${leaf}</g>`
