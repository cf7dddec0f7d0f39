/** The types of chain that the app has a widget for. */
export const CHAIN_TYPES = {
  start: 'start',
  text: 'text',
  openText: 'openText',
  number: 'number',
  date: 'date',
  eqvas: 'eqvas',
  radio: 'radio',
  checkbox: 'checkbox',
  matrixRadio: 'matrix-radio',
  matrixCheckbox: 'matrix-checkbox',
  media: 'media',
  output: 'output',
  policy: 'policy',
  conditional: 'conditional',
  hidden: 'hidden',
  arithmetic: 'arithmetic',
  callback: 'callback',
  profileRequest: 'profile-request',
} as const

/** The chain service logs these itself, where it can. */
export const typesOfService: string[] = [
  CHAIN_TYPES.arithmetic,
  CHAIN_TYPES.callback,
  CHAIN_TYPES.hidden,
  CHAIN_TYPES.profileRequest,
  'pulsaro-callback',
  'profile-callback',
]

/** By its type: any chain may come with an empty list of rows. */
export const isMatrix = ({ type }: { type: string }) =>
  type === CHAIN_TYPES.matrixRadio || type === CHAIN_TYPES.matrixCheckbox
