declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** Turns the side panel to one of its tabs. */
    'classroom:toggle-auxiliary': 'STEPS' | 'LIBRARY'
    /** The step on the screen is being left. */
    'classroom:exitStep': void
  }
}

export const APP_COURSES_CLASSROOM = {
  events: { toggleAuxiliary: 'classroom:toggle-auxiliary', exitStep: 'classroom:exitStep' },
} as const
