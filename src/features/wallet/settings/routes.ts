import {screensOf, type RouteTable} from '@/design/routes'

const screens = screensOf(() => import('./ConfigurationScreen'))

/** `openWalletConfiguration` of the account opens it. */
export const settingsRoutes = {'/configuration': screens('ConfigurationScreen')} satisfies RouteTable
