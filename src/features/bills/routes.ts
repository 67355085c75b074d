/*
 * Declares the pages of bill payment in two places that belong together: the parameters of each
 * path, for the type checker, and the screen that shows it, for the running app. A new page needs
 * an entry in both, under the same path.
 */
import {screensOf, type RouteTable} from '@/design/routes'
import type {HistoryItem, ServiceCompany} from './billRecords'
import type {CompanyGroupName} from './BillsStore'
import type {PaymentResult} from './payment/payBills'

/**
 * Merges these paths into the app's own `Routes`, which exists only for the type checker.
 * `undefined` stands for a page without parameters: `/cuentas/pago`, for example, is opened by its
 * path alone, after `startCheckout` has put the accounts into the checkout. `/cuentas/categorias`
 * may be opened either way.
 */
declare module '@/design/navigation' {
  interface Routes {
    '/cuentas': undefined
    '/cuentas/no-disponible': undefined
    '/cuentas/alias': {accountId: string}
    '/cuentas/comprobante': {payment: HistoryItem}
    /** The choice between the kinds of search. */
    '/cuentas/buscar': undefined
    '/cuentas/categorias': {isFromHome: boolean} | undefined
    '/cuentas/categorias/otros': undefined
    '/cuentas/empresas': {group: CompanyGroupName}
    /** The search by name, in one group or among all companies. */
    '/cuentas/empresas/buscar': {group?: CompanyGroupName}
    '/cuentas/identificador': {company: ServiceCompany}
    '/cuentas/buscar-por-rut': undefined
    '/cuentas/buscar-autopistas': undefined
    '/cuentas/encontradas': undefined
    '/cuentas/sin-resultados': {rut: string}
    /** The notice that some of the selected accounts were paid recently. */
    '/cuentas/pagadas-recientemente': {accountIds: string[]}
    '/cuentas/pago': undefined
    '/cuentas/primer-metodo-de-pago': undefined
    '/cuentas/activar-orvel-pay': undefined
    '/cuentas/resultado': {results: PaymentResult[]}
    '/cuentas/resultado/detalle': {result: PaymentResult}
  }
}

/**
 * The import stands inside a function, so reading this table does not load the code of the
 * screens.
 */
const billScreens = screensOf(() => import('./screens'))

/**
 * `satisfies` checks the entries against `RouteTable` but keeps the exact paths in the type, which
 * an annotation would widen. The screens are given by name, so renaming one in `./screens` means
 * changing it here too.
 */
export const billRoutes = {
  '/cuentas': billScreens('BillPaymentHomeScreen', {hasBar: true}),
  '/cuentas/no-disponible': billScreens('AccountsUnavailableScreen'),
  '/cuentas/alias': billScreens('AccountAliasScreen'),
  '/cuentas/comprobante': billScreens('HistoryReceiptScreen'),
  '/cuentas/buscar': billScreens('SearchTypeChoiceScreen'),
  '/cuentas/categorias': billScreens('AddAccountCategoryScreen'),
  '/cuentas/categorias/otros': billScreens('OtherSubcategoriesScreen'),
  '/cuentas/empresas': billScreens('CategoryCompaniesScreen'),
  '/cuentas/empresas/buscar': billScreens('CompanySearchScreen'),
  '/cuentas/identificador': billScreens('AccountIdentifierForm'),
  '/cuentas/buscar-por-rut': billScreens('RutSearchScreen'),
  '/cuentas/buscar-autopistas': billScreens('TagRutSearchScreen'),
  '/cuentas/encontradas': billScreens('FoundAccountsScreen'),
  '/cuentas/sin-resultados': billScreens('RutNoResultsScreen'),
  '/cuentas/pagadas-recientemente': billScreens('RecentlyPaidNoticeScreen'),
  '/cuentas/pago': billScreens('PaymentDetailScreen'),
  '/cuentas/primer-metodo-de-pago': billScreens('AddFirstPaymentMethodScreen'),
  '/cuentas/activar-orvel-pay': billScreens('WalletActivationScreen'),
  '/cuentas/resultado': billScreens('PaymentResultScreen'),
  '/cuentas/resultado/detalle': billScreens('MovementDetailScreen'),
} satisfies RouteTable
