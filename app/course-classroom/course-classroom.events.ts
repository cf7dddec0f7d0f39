declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** The step on the screen is being left. */
    'classroom:exitStep': void
  }
}

export const APP_COURSES_CLASSROOM = { events: { exitStep: 'classroom:exitStep' } } as const
