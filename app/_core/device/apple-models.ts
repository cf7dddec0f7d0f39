const model = (name: string, hasNotch = false) => ({ name: `iPhone ${name}`.trim(), hasNotch })

export const IPHONE = {
  IPHONE: model(''),
  IPHONE_2G: model(''),
  IPHONE_3G: model('3G'),
  IPHONE_3GS: model('3GS'),
  IPHONE_4: model('4'),
  IPHONE_3_1: model('4'),
  IPHONE_3_2: model('4'),
  IPHONE_3_3: model('4'),
  IPHONE_4S: model('4S'),
  IPHONE_5: model('5'),
  IPHONE_5_1: model('5'),
  IPHONE_5_2: model('5'),
  IPHONE_5C: model('5c'),
  IPHONE_5_3: model('5c'),
  IPHONE_5_4: model('5c'),
  IPHONE_5S: model('5s'),
  IPHONE_6_1: model('5s'),
  IPHONE_6_2: model('5s'),
  IPHONE_6: model('6'),
  IPHONE_6_PLUS: model('6 Plus'),
  IPHONE_6S: model('6s'),
  IPHONE_6S_PLUS: model('6s Plus'),
  IPHONE_SE: model('SE'),
  IPHONE_7: model('7'),
  IPHONE_7_PLUS: model('7 Plus'),
  IPHONE_8: model('8'),
  IPHONE_8_PLUS: model('8 Plus'),
  IPHONE_X: model('X', true),
  IPHONE_XR: model('XR', true),
  IPHONE_XS: model('XS', true),
  IPHONE_XS_MAX: model('XS Max', true),
}

/**
 * A rule that finds the model of an Apple device by the shape of its screen and the name of its graphics
 * processor.
 */
export interface Rule<Model> {
  /** The height of the screen divided by its width. */
  ratio: number
  /** The number of device pixels for each CSS pixel. If absent, any number matches. */
  pixelRatio?: number
  renderers?: Record<string, Model>
  otherwise: Model
}

const plusModels = {
  'Apple A8 GPU': 'IPHONE_6_PLUS',
  'Apple A9 GPU': 'IPHONE_6S_PLUS',
  'Apple A10 GPU': 'IPHONE_7_PLUS',
  'Apple A11 GPU': 'IPHONE_8_PLUS',
} as const

const plainModels = {
  'Apple A8 GPU': 'IPHONE_6',
  'Apple A9 GPU': 'IPHONE_6S',
  'Apple A10 GPU': 'IPHONE_7',
  'Apple A11 GPU': 'IPHONE_8',
} as const

/**
 * The rules that identify an iPhone by its screen. The first matching rule applies. A phone with a zoomed
 * display matches the rule of a smaller model.
 */
export const iPhoneRules: Rule<keyof typeof IPHONE>[] = [
  { ratio: 812 / 375, pixelRatio: 3, otherwise: 'IPHONE_X' },
  { ratio: 736 / 414, pixelRatio: 3, renderers: plusModels, otherwise: 'IPHONE_6_PLUS' },
  { ratio: 667 / 375, pixelRatio: 3, renderers: plusModels, otherwise: 'IPHONE_6' },
  { ratio: 667 / 375, pixelRatio: 2, renderers: plainModels, otherwise: 'IPHONE_6' },
  {
    ratio: 1.775,
    pixelRatio: 2,
    renderers: {
      ...plainModels,
      'PowerVR SGX 543': 'IPHONE_5',
      'Apple A7 GPU': 'IPHONE_5S',
      'Apple A9 GPU': 'IPHONE_SE',
    },
    otherwise: 'IPHONE_5',
  },
  {
    ratio: 1.5,
    pixelRatio: 2,
    renderers: { 'PowerVR SGX 535': 'IPHONE_4', 'PowerVR SGX 543': 'IPHONE_4S' },
    otherwise: 'IPHONE_4',
  },
  {
    ratio: 1.5,
    pixelRatio: 1,
    renderers: { ALP0298C05: 'IPHONE_3GS', S5L8900: 'IPHONE_3G' },
    otherwise: 'IPHONE',
  },
]

export const iPadRules: Rule<string>[] = [
  {
    ratio: 1024 / 768,
    pixelRatio: 1,
    renderers: { 'PowerVR SGX 535': 'iPad', 'PowerVR SGX 543': 'iPad 2 or Mini' },
    otherwise: 'iPad, iPad 2, iPad Mini',
  },
  {
    ratio: 1024 / 768,
    renderers: {
      'PowerVR SGX 543': 'iPad 3',
      'PowerVR SGX 554': 'iPad 4',
      'Apple A7 GPU': 'iPad Air, Mini 2, Mini 3',
      'Apple A8X GPU': 'iPad Air 2',
      'Apple A8 GPU': 'iPad Mini 4',
      'Apple A9 GPU': 'iPad 5, Pro 9.7',
    },
    otherwise: 'iPad 3, 4, 5, Mini 2, Mini 3, Mini 4, Air, Air 2',
  },
  { ratio: 1112 / 834, otherwise: 'iPad Pro 10.5' },
  {
    ratio: 1366 / 1024,
    renderers: { 'Apple A10X GPU': 'iPad Pro 12.9 (2nd Gen)', 'Apple A9 GPU': 'iPad Pro 12.9' },
    otherwise: 'iPad Pro 12.9, Pro 12.9 (2nd Gen)',
  },
]
