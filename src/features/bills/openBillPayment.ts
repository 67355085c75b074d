import {openRoute, returnToRoute, type RouteName} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {AmplitudService} from '@/platform/analytics'
import {untilDrawn} from '@/values/pause'
import {logBillsView, logHomeScreenView, tagBills} from './billEvents'
import {bills, type BillsStore} from './BillsStore'
import {needsWallet, showWalletActivation} from './home/walletActivation'

export async function openBillPayment(): Promise<void> {
  // The page answers the tap, and waits with its way back.
  showBillsHome()
  const page = pageInFront()
  await untilDrawn()
  const {catalogue, savedAccounts} = bills()
  void catalogue.load()
  const loading = savedAccounts.load()
  if (!bills().accounts?.length) await loading
  if (!page.isOpen) return
  // Somebody whose accounts can't be read is not somebody without accounts.
  if (!bills().accounts) return page.replace('/cuentas/no-disponible')
  if (bills().accounts?.length) return logHomeScreenView()
  // Whoever has none begins with a search.
  page.replace('/cuentas/buscar')
  AmplitudService.logEvent('onboardingPdC')
  logBillsView(151, '/pagCueOnb_eleccionBusqueda', 'Pago de Cuentas - Onbarding eleccion tipo de busqueda')
  if (needsWallet()) {
    void showWalletActivation()
    tagBills('modal_confirmacion_ver', 'pagCueOnb', 'pagCueOnb_activarOrvelPay', 20)
  }
}

/** The page of accounts, with nothing of bill payment above it. */
export function showBillsHome(tab: BillsStore['tab'] = 'accounts'): void {
  bills().showTab(tab)
  returnToRoute('/cuentas')
}

/** Back to the accounts after a payment, which are brought up to date; or to the payments, where one has not ended yet. */
export function returnToBillPaymentHome(tab: BillsStore['tab'] = 'accounts'): void {
  void bills().refreshAfterPayment()
  showBillsHome(tab)
}

const openSearch = (route: RouteName) => () => {
  void bills().catalogue.load()
  openRoute(route, undefined as never)
}

export const openCompanySearch = openSearch('/cuentas/buscar')
export const openCategorySearch = openSearch('/cuentas/categorias')
export const openRutSearch = openSearch('/cuentas/buscar-por-rut')
