/** Constants that vite.config.ts writes into the build. */
declare const __DEPLOYMENT__: import('../settings/deployment').Deployment
declare const __ENVIRONMENT_NAME__: string
declare const __OWN_ICONS__: string[]
