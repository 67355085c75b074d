import {isOpen} from '@/design/navigation'
import {leaveService} from '@/session/home'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

/** Leaves transfers abroad. Clears the amounts, unless an earlier transfer is still open below. */
export function exitRemittances(): Promise<void> {
  const left = leaveService()
  if (!isOpen('/remesas')) {
    sendMoney().resetSimulation()
    remittances().selectRecipient(undefined)
  }
  return left
}
