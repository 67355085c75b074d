import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {preferences} from '@/platform/preferences'
import {logScanResult, openGenericScanner} from '@/features/scanner'
import {FuelCheckout} from '../checkout/FuelCheckout'
import {islandSale} from '../checkout/fuelSales'
import {findUnpaidRefuelling, openCheckout} from '../checkout/openCheckout'
import {logAttended, logStep} from '../fuelEvents'
import {showProblem, showQrReadError} from '../pump/scanProblems'
import {leeventa} from './islandApi'

const onboardingIsland = 'onboardingIsland'

/**
 * Adds products to a refuelling. The attendant's terminal then shows a code for fuel and products together, which the
 * user scans.
 */
export async function addIslandSale(): Promise<void> {
  logAttended('agregarProducto')
  if ((await preferences.read(onboardingIsland)) === 'false') {
    logStep('island', 'scan')
    return scanIslandCode()
  }
  void preferences.write(onboardingIsland, 'false')
  logStep('island', 'onboarding')
  openRoute('/combustible/isla')
}

export const scanIslandCode = () =>
  openGenericScanner({
    title: 'Solicita el producto que quieres',
    instruction: 'Escanea el código QR\nentregado por el atendedor',
  })

/** Handles a code of the attendant's terminal: opens the checkout for its sale. */
export async function startIslandSale(code: string): Promise<void> {
  logScanResult('Isla')
  const fetched = await fetchOnPage(() => leeventa(code), 'Detalle de compra')
  if (!fetched) return
  const {answer: sale} = fetched
  if (!sale) return showQrReadError()
  if (sale === 'offline') {
    await showProblem()
    return
  }
  if ('refusal' in sale) return showQrReadError(sale.refusal)
  openCheckout(new FuelCheckout(islandSale(sale), findUnpaidRefuelling()?.choices))
}
