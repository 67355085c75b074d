import {openRoute, returnToRoute, type RouteName} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {AmplitudService} from '@/platform/analytics'
import {untilDrawn} from '@/values/pause'
import {logBillsView, logHomeScreenView, tagBills} from './billEvents'
import {bills, type BillsStore} from './BillsStore'
import {needsWallet, showWalletActivation} from './home/walletActivation'

export async function openBillPayment(): Promise<void> {
  // The page opens before its data is loaded, so that the tap has an effect at once and the user can go back.
  showBillsHome()
  const page = pageInFront()
  await untilDrawn()
  const {catalogue, savedAccounts, load} = bills()
  // A loader takes the place of "No tienes cuentas por pagar" and its button until that is certain.
  if (savedAccounts.value?.length === 0) savedAccounts.forget()
  void catalogue.load()
  const loading = load()
  if (!bills().accounts?.length) await loading
  if (!page.isOpen) return
  const {accounts, tab} = bills()
  // The user may have gone on to their payments meanwhile.
  if (accounts?.length || tab !== 'accounts') return logHomeScreenView()
  // The accounts could not be loaded, which does not mean that there are none.
  if (!accounts) return page.replace('/cuentas/no-disponible')
  // Without accounts the user starts with the search, unless another page lies over this one.
  if (!page.isInFront) return logHomeScreenView()
  page.replace('/cuentas/buscar')
  AmplitudService.logEvent('onboardingPdC')
  logBillsView(151, '/pagCueOnb_eleccionBusqueda', 'Pago de Cuentas - Onbarding eleccion tipo de busqueda')
  if (needsWallet()) {
    void showWalletActivation()
    tagBills('modal_confirmacion_ver', 'pagCueOnb', 'pagCueOnb_activarOrvelPay', 20)
  }
}

/** Shows the accounts, and closes all pages of bill payment above them. */
export function showBillsHome(tab: BillsStore['tab'] = 'accounts'): void {
  bills().showTab(tab)
  returnToRoute('/cuentas')
}

/** Returns from a payment to the home, and loads debts and payments again. */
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
