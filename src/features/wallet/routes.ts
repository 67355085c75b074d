import type {RouteTable} from '../../design/routes'

/** Every flow of the wallet adds its own table. */
export const walletRoutes = {} satisfies RouteTable
