import {screensOf, type RouteTable} from '../../design/routes'
import type {HistoryItem, ServiceCompany} from './billRecords'
import type {CompanyGroupName} from './BillsStore'
import type {PaymentResult} from './payment/payBills'

declare module '../../design/navigation' {
  interface Routes {
    '/cuentas': undefined
    '/cuentas/no-disponible': undefined
    '/cuentas/alias': {accountId: string}
    '/cuentas/comprobante': {payment: HistoryItem}
    /** How to look for an account. */
    '/cuentas/buscar': undefined
    '/cuentas/categorias': undefined
    '/cuentas/categorias/otros': undefined
    '/cuentas/empresas': {group: CompanyGroupName}
    /** By name, in one group or among all. */
    '/cuentas/empresas/buscar': {group?: CompanyGroupName}
    '/cuentas/identificador': {company: ServiceCompany}
    '/cuentas/buscar-por-rut': undefined
    '/cuentas/buscar-autopistas': undefined
    '/cuentas/encontradas': undefined
    '/cuentas/sin-resultados': undefined
    /** Some of what is to be paid was paid lately. */
    '/cuentas/pagadas-recientemente': {accountIds: string[]}
    '/cuentas/pago': undefined
    '/cuentas/primer-metodo-de-pago': undefined
    '/cuentas/activar-orvel-pay': undefined
    '/cuentas/resultado': {results: PaymentResult[]}
    '/cuentas/resultado/detalle': {result: PaymentResult}
  }
}

const screens = screensOf(() => import('./screens'))

export const billRoutes = {
  '/cuentas': screens('BillPaymentHomeScreen'),
  '/cuentas/no-disponible': screens('AccountsUnavailableScreen'),
  '/cuentas/alias': screens('AccountAliasScreen'),
  '/cuentas/comprobante': screens('HistoryReceiptScreen'),
  '/cuentas/buscar': screens('SearchTypeChoiceScreen'),
  '/cuentas/categorias': screens('AddAccountCategoryScreen'),
  '/cuentas/categorias/otros': screens('OtherSubcategoriesScreen'),
  '/cuentas/empresas': screens('CategoryCompaniesScreen'),
  '/cuentas/empresas/buscar': screens('CompanySearchScreen'),
  '/cuentas/identificador': screens('AccountIdentifierForm'),
  '/cuentas/buscar-por-rut': screens('RutSearchScreen'),
  '/cuentas/buscar-autopistas': screens('TagRutSearchScreen'),
  '/cuentas/encontradas': screens('FoundAccountsScreen'),
  '/cuentas/sin-resultados': screens('RutNoResultsScreen'),
  '/cuentas/pagadas-recientemente': screens('RecentlyPaidNoticeScreen'),
  '/cuentas/pago': screens('PaymentDetailScreen'),
  '/cuentas/primer-metodo-de-pago': screens('AddFirstPaymentMethodScreen'),
  '/cuentas/activar-orvel-pay': screens('WalletActivationScreen'),
  '/cuentas/resultado': screens('PaymentResultScreen'),
  '/cuentas/resultado/detalle': screens('MovementDetailScreen'),
} satisfies RouteTable
