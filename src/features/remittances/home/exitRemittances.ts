import {resetToHome} from '../../../session/home'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

/** Back to the app's home; the next visit begins anew. */
export function exitRemittances(): Promise<void> {
  const isHome = resetToHome()
  sendMoney().resetSimulation()
  remittances().selectRecipient(undefined)
  return isHome
}
