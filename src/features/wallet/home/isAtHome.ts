import {openRoutes} from '@/design/navigation'

/** Whether the person looks at the wallet's home, and at nothing that lies over it. */
export const isAtHome = () => openRoutes().at(-1)?.name === '/orvelpay'
