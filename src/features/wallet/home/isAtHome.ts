import {openRoutes} from '@/design/navigation'

/** Returns whether the wallet's home is the page in front. */
export const isAtHome = () => openRoutes().at(-1)?.name === '/orvelpay'
