import {setting} from '@/platform/settings'

/** Opens a screen of the app from outside. */
export const appLink = (path: string) => setting('APP_LINK_DOMAIN') + path
