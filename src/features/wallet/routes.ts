import type {RouteTable} from '../../design/routes'
import {accountDataRoutes} from './accountData/routes'
import {accountStateRoutes} from './accountStates/routes'
import {choiceRoutes} from './choices/routes'
import {walletHomeRoutes} from './home/routes'
import {movementRoutes} from './movements/routes'

export {walletHome} from './home/routes'

/** Every flow of the wallet adds its own table. */
export const walletRoutes = {
  ...accountDataRoutes,
  ...accountStateRoutes,
  ...choiceRoutes,
  ...movementRoutes,
  ...walletHomeRoutes,
} satisfies RouteTable
