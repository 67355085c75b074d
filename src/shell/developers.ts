import {closeRoute, openRoute, resetToRoute} from '@/design/navigation'
import {redirectDynamicLink} from '@/session/links'

/** Opens routes and links from the browser's console in development: `orvel.openRoute('/gallery')`. */
if (__DEV__) Object.assign(globalThis, {orvel: {openRoute, closeRoute, resetToRoute, redirectDynamicLink}})
