/** The tips that a user can dismiss, in their initial state. */
export const GUIDE_TIPS = {
  storageName: 'guide-tips',
  tips: {
    programsListWelcome: {
      actions: {
        primary: { icon: 'fa fa-flag', label: 'TIPS.PROGRAMS_LIST_WELCOME.ACTIONS.PRIMARY' },
        secondary: false,
        tertiary: false,
      },
      content: {
        icon: 'fa fa-info-circle',
        title: 'TIPS.PROGRAMS_LIST_WELCOME.CONTENT.TITLE',
        description: 'TIPS.PROGRAMS_LIST_WELCOME.CONTENT.DESCRIPTION',
      },
      isClosed: false,
      isBlocked: false,
    },
  },
}
