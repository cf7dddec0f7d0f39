/**
 * The values that an administrator can choose for a hook. Hooks are the hub's tiles that link to a page, a
 * website or a download.
 */
export const HOOKS_CONSTANT = {
  actions: ['EXTERNAL_DOWNLOAD', 'EXTERNAL_URL', 'INTERNAL_URL'],
  icons: [
    { label: 'COGS', slug: 'fa-cogs' },
    { label: 'EXTERNAL_LINK_SQUARE', slug: 'fa-external-link-square' },
    { label: 'USERS', slug: 'fa-users' },
  ],
  platforms: ['ALL', 'MOBILE', 'WEB'],
  sizes: ['FULL', 'HALF', 'THIRD'],
  urlPattern: /\b(?:https?|ftp):\/\/\S+/gi,
} as const
