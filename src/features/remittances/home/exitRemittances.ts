import {isOpen} from '@/design/navigation'
import {leaveService} from '@/session/home'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

/** The next visit begins anew, unless they come back to a transfer that they had begun. */
export function exitRemittances(): Promise<void> {
  const left = leaveService()
  if (!isOpen('/remesas')) {
    sendMoney().resetSimulation()
    remittances().selectRecipient(undefined)
  }
  return left
}
