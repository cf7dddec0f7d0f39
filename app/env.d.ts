/** Written into the build by vite.config.ts. */
declare const __DEPLOYMENT__: import('../settings/deployment').Deployment
declare const __ENVIRONMENT_NAME__: string
declare const __OWN_ICONS__: string[]
