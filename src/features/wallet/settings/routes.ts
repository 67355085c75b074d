import {screensOf, type RouteTable} from '@/design/routes'

const screens = screensOf(() => import('./ConfigurationScreen'))

/** Opened by `openWalletConfiguration` of the account feature. */
export const settingsRoutes = {'/configuration': screens('ConfigurationScreen')} satisfies RouteTable
