/*
 * Builds the scene as SVG elements painted from back to front: backdrop, table, plant, the case,
 * then the bandages and a plaster. The order hides the joints: the pot covers the points where the
 * leaves begin, and the body of the case, from y 1075, covers the ends of the handle at 1085.
 */
import { colors } from './colors.ts'
import { backdrop } from './shapes.ts'

/**
 * `x` and `y` give the centre of the lower ellipse, and the roll scales around that point, so a
 * new size leaves it standing in the same place. Rolls can be stacked by arithmetic: the top of
 * the one at 1420 with size 1.15 is centred on 1420 - 70 * 1.15 = 1339.5, and the smaller one
 * stands on it at 1340. It must be drawn after the one that carries it.
 */
const bandage = (x: number, y: number, size: number) => `
  <g transform="translate(${x} ${y}) scale(${size})">
    <path d="M-60-70H60V0H-60z" fill="${colors.white}"/>
    <path d="M-60-70H60v14H-60zM-60-42H60v6H-60zM-60-20H60v6H-60z" fill="#E9E2DC"/>
    <ellipse cy="-70" rx="60" ry="20" fill="#F6F1EC"/>
    <ellipse cy="-70" rx="40" ry="13" fill="#E2D8D0"/>
    <ellipse cy="-70" rx="20" ry="6.5" fill="#CDBFB5"/>
    <ellipse rx="60" ry="20" fill="${colors.white}"/>
  </g>`

/**
 * The path starts at the base of the leaf, so `rotate` swings it around that point before
 * `translate` moves the base to `x`, `y`. Negative turns lean left: -38, -4 and 34 spread three
 * leaves into a fan.
 */
const leaf = (x: number, y: number, turn: number, fill: string) =>
  `<path d="M0 0C-46-40-46-130 0-190 46-130 46-40 0 0z" fill="${fill}" transform="translate(${x} ${y}) rotate(${turn})"/>`

/** A drawing on the subject of first aid: an open first-aid case. */
export const firstAid = `
  ${backdrop([-400, '#F3B99A'], [700, '#F8D5BF'], [1400, colors.cream])}
  <circle cx="800" cy="1120" r="400" fill="${colors.white}" opacity=".45"/>
  <circle cx="800" cy="1120" r="310" fill="${colors.white}" opacity=".5"/>
  <path d="M0 1400h1600V2400H0z" fill="${colors.blue}"/>
  <path d="M0 1400h1600v16H0z" fill="#2F678F"/>
  ${leaf(215, 1240, -38, colors.moss)}${leaf(215, 1240, 34, colors.moss)}${leaf(215, 1250, -4, '#6B9A89')}
  <path d="M150 1235h130l-18 165h-94z" fill="${colors.night}"/>
  <ellipse cx="800" cy="1424" rx="330" ry="20" fill="${colors.night}" opacity=".35"/>
  <path d="M700 1085v-30a34 34 0 0 1 34-34h132a34 34 0 0 1 34 34v30" fill="none" stroke="${colors.night}" stroke-width="26"/>
  <rect x="530" y="1075" width="540" height="345" rx="44" fill="${colors.brick}"/>
  <path d="M530 1190h540v-71a44 44 0 0 0-44-44H574a44 44 0 0 0-44 44z" fill="#D4663F"/>
  <path d="M530 1186h540v9H530z" fill="#9C3E22"/>
  <path d="M590 1172h50v46h-50zM960 1172h50v46h-50z" fill="${colors.sun}"/>
  <circle cx="800" cy="1262" r="104" fill="${colors.white}"/>
  <path d="M800 1322c-42-30-66-56-66-86 0-38 48-50 66-18 18-32 66-20 66 18 0 30-24 56-66 86z" fill="${colors.brick}"/>
  <path d="M716 1262h48l14-30 22 56 18-40 10 14h56" fill="none" stroke="${colors.white}" stroke-width="9" stroke-linejoin="round" stroke-linecap="round"/>
  ${bandage(1150, 1420, 1.15)}${bandage(1290, 1440, 0.9)}${bandage(1182, 1340, 0.85)}
  <g transform="translate(440 1452) rotate(-14)">
    <rect x="-100" y="-30" width="200" height="60" rx="30" fill="${colors.peach}"/>
    <rect x="-34" y="-30" width="68" height="60" fill="${colors.coral}" opacity=".6"/>
    <path d="M-14-10h.1M14-10h.1M-14 10h.1M14 10h.1" stroke="${colors.white}" stroke-width="8" stroke-linecap="round"/>
  </g>`
