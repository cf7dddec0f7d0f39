/*
 * Builds the scene as SVG elements painted from back to front: sky, light, far hills, water with
 * its reflections, the near bank, the tree, the two people and the bench. The bench comes after
 * the people, so the rails of its back cross their coats and they appear to be seen from behind.
 */
import { colors } from './colors.ts'
import { backdrop, glow, hills, tree } from './shapes.ts'

/**
 * The origin is the middle of the lower edge of the coat, at y 1412, where the seat of the bench
 * begins. `rotate` turns around it, so a figure that leans keeps its place. Leans of 3 and -5 tip
 * the left figure right and the right one left, towards each other.
 */
const sitting = (x: number, coat: string, hair: string, lean: number) => `
  <g transform="translate(${x} 1412) rotate(${lean})">
    <path d="M-36 0c-4-74 6-104 36-104s40 30 36 104z" fill="${coat}"/>
    <circle cy="-128" r="25" fill="${hair}"/>
  </g>`

/** A drawing on the subject of the last phase of life: two people on a bench by the water, at nightfall. */
export const lastPhase = `
  ${backdrop([-400, '#2E2749'], [300, colors.plum], [800, '#8A6E9E'], [1050, '#D9A9A6'], [1180, colors.peach])}
  ${glow(800, 1010, 96, colors.cream)}
  ${hills(1130, 70, 2.6, '#8F76A3')}
  ${hills(1180, 34, 5.4, '#6D5586')}
  <path d="M0 1215h1600V2400H0z" fill="#8C7299"/>
  <path d="M720 1240h160M690 1268h220M730 1296h140M660 1326h280M750 1354h110" stroke="${colors.cream}" stroke-width="9" stroke-linecap="round" opacity=".6"/>
  <path d="M130 1262h190M1240 1250h150M300 1330h120M1180 1322h230" stroke="${colors.white}" stroke-width="6" stroke-linecap="round" opacity=".2"/>
  ${hills(1450, 20, 1.1, '#3A2E55')}
  ${tree(1130, 1470, 390, '#2E2749', '#6D5586')}
  ${sitting(752, colors.coral, '#E4DCE6', 3)}
  ${sitting(826, '#D9C7DE', '#3B2430', -5)}
  <path d="M600 1342h390v18H600zM600 1376h390v18H600z" fill="#241E3B"/>
  <path d="M590 1412h410v20H590z" fill="#241E3B"/>
  <path d="M630 1330v170M960 1330v170" stroke="#241E3B" stroke-width="17"/>
  ${hills(1580, 26, 3.3, '#241E3B')}
  <path d="M210 1570c-10-90-30-130-60-170M224 1570c0-110 10-160 30-210M238 1572c14-80 40-110 76-130M1420 1560c-6-80-26-120-50-150M1436 1560c4-100 20-140 40-190" fill="none" stroke="#241E3B" stroke-width="8" stroke-linecap="round"/>`
