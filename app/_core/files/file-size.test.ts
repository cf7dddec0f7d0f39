import { expect, it } from 'vitest'
import { fileSize } from './file-size'

it.each<[unknown, string]>([
  [0, '0 Byte'],
  [1, '1.00Bytes'],
  [500, '500Bytes'],
  [1500, '1.50Kb'],
  [999_999, '1.00Mb'],
  [1_048_576, '1.05Mb'],
  [123_456_789_012, '123Gb'],
  ['1500', '1500'],
])('formats the file size %j as %s', (bytes, text) => expect(fileSize(bytes)).toBe(text))
