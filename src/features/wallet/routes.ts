import type {RouteTable} from '@/design/routes'
import {accountDataRoutes} from './accountData/routes'
import {accountStateRoutes} from './accountStates/routes'
import {onlinePurchaseRoutes} from './cards/onlinePurchase/routes'
import {businessRoutes} from './business/routes'
import {cardRoutes} from './cards/routes'
import {chargeRoutes} from './charges/routes'
import {choiceRoutes} from './choices/routes'
import {contactDataRoutes} from './contactData/routes'
import {declarationRoutes} from './declarations/routes'
import {fundingRoutes} from './funding/routes'
import {walletHomeRoutes} from './home/routes'
import {movementRoutes} from './movements/routes'
import {onboardingRoutes} from './onboarding/routes'
import {settingsRoutes} from './settings/routes'
import {transferRoutes} from './transfers/routes'

export {walletHome} from './home/routes'

/** The routes of all flows of the wallet. */
export const walletRoutes = {
  ...accountDataRoutes,
  ...accountStateRoutes,
  ...businessRoutes,
  ...chargeRoutes,
  ...cardRoutes,
  ...choiceRoutes,
  ...contactDataRoutes,
  ...declarationRoutes,
  ...fundingRoutes,
  ...movementRoutes,
  ...onboardingRoutes,
  ...onlinePurchaseRoutes,
  ...settingsRoutes,
  ...transferRoutes,
  ...walletHomeRoutes,
} satisfies RouteTable
