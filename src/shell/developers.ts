import {closeRoute, openRoute, resetToRoute} from '../design/navigation'

/** In development a route can be opened from the browser's console: `orvel.openRoute('/gallery')`. */
if (__DEV__) Object.assign(globalThis, {orvel: {openRoute, closeRoute, resetToRoute}})
