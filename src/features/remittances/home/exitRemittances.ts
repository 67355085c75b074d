import {returnHome} from '../../../session/home'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

/** Back to the app's home; the next visit begins anew. */
export function exitRemittances(): Promise<void> {
  const isHome = returnHome()
  sendMoney().resetSimulation()
  remittances().selectRecipient(undefined)
  return isHome
}
