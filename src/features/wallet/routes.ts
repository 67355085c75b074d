import type {RouteTable} from '../../design/routes'
import {accountDataRoutes} from './accountData/routes'
import {accountStateRoutes} from './accountStates/routes'
import {onlinePurchaseRoutes} from './cards/onlinePurchase/routes'
import {cardRoutes} from './cards/routes'
import {chargeRoutes} from './charges/routes'
import {choiceRoutes} from './choices/routes'
import {contactDataRoutes} from './contactData/routes'
import {walletHomeRoutes} from './home/routes'
import {movementRoutes} from './movements/routes'
import {onboardingRoutes} from './onboarding/routes'
import {settingsRoutes} from './settings/routes'
import {transferRoutes} from './transfers/routes'

export {walletHome} from './home/routes'

/** Every flow of the wallet adds its own table. */
export const walletRoutes = {
  ...accountDataRoutes,
  ...accountStateRoutes,
  ...chargeRoutes,
  ...cardRoutes,
  ...choiceRoutes,
  ...contactDataRoutes,
  ...movementRoutes,
  ...onboardingRoutes,
  ...onlinePurchaseRoutes,
  ...settingsRoutes,
  ...transferRoutes,
  ...walletHomeRoutes,
} satisfies RouteTable
