import { expect, it } from 'vitest'
import { shadeBlendConvert } from './shade-blend-convert'

it.each<[string, number, string | undefined, string]>([
  ['#4B93CF', 0.1, undefined, '#5d9ed4'],
  ['#4B93CF', -0.1, undefined, '#4484ba'],
  ['#4B93CF', 0, 'c', 'rgb(75,147,207)'],
  ['rgb(75,147,207)', 0, 'c', '#4b93cf'],
  ['#000', 0.5, '#ffffff', '#808080'],
  ['#80000000', 0.5, 'rgb(0, 0, 0, 1)', 'rgb(0,0,0,0.751)'],
  ['#8fff', -1, undefined, '#88000000'],
  ['#12345', 0.5, undefined, '#12345'],
  ['#123456', 1.5, undefined, '#123456'],
  ['rebeccapurple', 0.5, undefined, 'rebeccapurple'],
])('the colour %s mixed by %s with %s is %s', (color, part, other, mixed) => {
  expect(shadeBlendConvert(color, part, other)).toBe(mixed)
})
