import type {RouteTable} from '../../design/routes'
import {walletHomeRoutes} from './home/routes'

export {walletHome} from './home/routes'

/** Every flow of the wallet adds its own table. */
export const walletRoutes = {...walletHomeRoutes} satisfies RouteTable
