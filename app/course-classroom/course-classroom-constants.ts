export const APP_COURSES_CLASSROOM = {
  events: { toggleAuxiliary: 'classroom:toggle-auxiliary', exitStep: 'classroom:exitStep' },
} as const
