import {setting} from '@/platform/settings'

/** Returns the app link for a path. */
export const appLink = (path: string) => setting('APP_LINK_DOMAIN') + path
