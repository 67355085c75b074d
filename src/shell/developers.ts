import {closeRoute, openRoute, resetToRoute} from '@/design/navigation'
import {redirectDynamicLink} from '@/session/links'

/** In development a route can be opened from the browser's console, or a link followed: `orvel.openRoute('/gallery')`. */
if (__DEV__) Object.assign(globalThis, {orvel: {openRoute, closeRoute, resetToRoute, redirectDynamicLink}})
