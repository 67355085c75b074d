import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute, returnToRoute} from '@/design/navigation'
import {resultOf} from '@/network/operation'
import {remittancesLogScreenView} from '@/platform/analytics'
import {askToTryAgain} from './MessagePage'
import {remittances} from './RemittancesStore'
import {getAwareness, getCurrencies} from './remittancesApi'

/** Opens transfers abroad after loading what all its tabs need. */
export async function openRemittancesModule(tab = 0): Promise<void> {
  const fetched = await fetchOnPage(
    () =>
      Promise.all([
        remittances().transfers.load(),
        loadRemittanceCurrencies(),
        remittances().savedRecipients.load(),
        loadRemittancesAwareness(),
      ]),
    'Transferencias al extranjero',
  )
  if (!fetched) return
  if (fetched.answer.includes(false)) {
    if (await askToTryAgain()) await openRemittancesModule(tab)
    return
  }
  if (remittances().isRemittancesAwarenessDone) return showRemittancesHome(tab)
  remittancesLogScreenView(313, '/remAwa', 'Remesas Awareness')
  openRoute('/remesas/bienvenida')
}

/** Shows one of the home's tabs, and closes the pages above it. */
export function showRemittancesHome(tab = 0): void {
  returnToRoute('/remesas', {tab})
}

async function loadRemittancesAwareness(): Promise<boolean> {
  const data = resultOf(await getAwareness())
  if (data) remittances().setAwareness(data.status, data.terms)
  return !!data
}

async function loadRemittanceCurrencies(): Promise<boolean> {
  const data = resultOf(await getCurrencies())
  if (data) remittances().setOptions(data)
  return !!data
}

/** Loads the movements again after a transfer. Until then they are marked as outdated. */
export function reloadMovements(): Promise<boolean> {
  const {transfers} = remittances()
  transfers.outdate()
  return transfers.load()
}
