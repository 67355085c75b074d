import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {isOpen, openRoute, returnToRoute} from '@/design/navigation'
import {resultOf} from '@/network/operation'
import {remittancesLogScreenView} from '@/platform/analytics'
import {askToTryAgain} from './MessagePage'
import {remittances} from './RemittancesStore'
import {sendMoney} from './simulator/SendMoneyState'
import {getAwareness, getCurrencies} from './remittancesApi'

/** Opens transfers abroad once everything is there that its tabs need. */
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
  // Whoever has come by a link may have left a transfer below that they have begun.
  if (!isOpen('/remesas')) {
    // Both lists are needed for this, whichever came first.
    remittances().selectDefaultDestinationOption()
    // A price belongs to the destination for which it was asked.
    sendMoney().resetSimulation()
  }
  if (remittances().isRemittancesAwarenessDone) return showRemittancesHome(tab)
  remittancesLogScreenView(313, '/remAwa', 'Remesas Awareness')
  openRoute('/remesas/bienvenida')
}

/** Shows one of the home's tabs, with nothing of its own above it. */
export function showRemittancesHome(tab = 0): void {
  remittances().showTab(tab)
  returnToRoute('/remesas')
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

/** A transfer was made, or may have been: the movements say that they are old until they tell of it. */
export function reloadMovements(): Promise<boolean> {
  const {transfers} = remittances()
  transfers.outdate()
  return transfers.load()
}
