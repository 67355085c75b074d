import {isOpen, openRoute, popToFirstRoute, returnToRoute, type RouteName} from '../../design/navigation'
import {showWaiting} from '../../design/waiting'
import {AmplitudService} from '../../platform/analytics'
import {logBillsView, logHomeScreenView, tagBills} from './billEvents'
import {bills, type BillsStore} from './BillsStore'
import {needsWallet, showWalletActivation} from './home/walletActivation'
import {billScreens} from './routes'
import {showProblem} from './showProblem'

export async function openBillPayment(): Promise<void> {
  const stopWaiting = showWaiting()
  // The pages come while the back end answers; one that fails is fetched again when it is opened.
  billScreens.fetch().catch(() => {})
  const [hasCompanies, hasAccounts, hasHistory] = await Promise.all([
    bills().loadCompanyAgreements(),
    bills().loadUserAccounts(),
    bills().loadPaymentHistory(),
  ]).finally(stopWaiting)
  // Somebody whose accounts can't be read is not somebody without accounts.
  if (!hasCompanies || !hasAccounts) return openRoute('/cuentas/no-disponible')
  if (bills().accounts?.length) {
    showBillsHome()
    void bills().updateUserAccounts()
    logHomeScreenView()
  } else {
    openRoute('/cuentas/buscar')
    void AmplitudService.logEvent('onboardingPdC')
    logBillsView(151, '/pagCueOnb_eleccionBusqueda', 'Pago de Cuentas - Onbarding eleccion tipo de busqueda')
    if (needsWallet()) {
      void showWalletActivation()
      tagBills('modal_confirmacion_ver', 'pagCueOnb', 'pagCueOnb_activarOrvelPay', 20)
    }
  }
  if (!hasHistory) void showProblem()
}

/** The page of accounts, with nothing of bill payment above it. */
export function showBillsHome(tab: BillsStore['tab'] = 'accounts'): void {
  bills().showTab(tab)
  if (isOpen('/cuentas')) return returnToRoute('/cuentas')
  popToFirstRoute()
  openRoute('/cuentas')
}

/** Back to the accounts after a payment, brought up to date; or to the payments, where one has not ended yet. */
export async function returnToBillPaymentHome(tab: BillsStore['tab'] = 'accounts'): Promise<void> {
  const stopWaiting = showWaiting()
  // What can't be reloaded stays as it was; the companies are asked again in any case.
  await Promise.all([bills().loadUserAccounts(), bills().loadPaymentHistory()]).finally(stopWaiting)
  showBillsHome(tab)
  void bills().updateUserAccounts()
}

const openSearch = (route: RouteName) => async () => {
  const stopWaiting = showWaiting()
  await bills().loadCompanyAgreements().finally(stopWaiting)
  openRoute(route, undefined as never)
}

export const openCompanySearch = openSearch('/cuentas/buscar')
export const openCategorySearch = openSearch('/cuentas/categorias')
export const openRutSearch = openSearch('/cuentas/buscar-por-rut')
