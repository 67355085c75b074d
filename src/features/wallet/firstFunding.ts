import {observable} from 'mobx'
import {closeRoute, isOpen, replaceRoute} from '@/design/navigation'
import {walletLogFunnelScreenView} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import {wallet} from './WalletStore'

/** Whether somebody who has just opened a wallet is being offered to put their first money in. */
export const firstFunding = perUser(() => observable({isOffered: false}))

const incentive = '/orvelpay/abono/incentivo'

/** Back from a way to put money in. Who leaves without their first money hears once more why it is worth it. */
export function leaveTopUp(): void {
  const hasMoney = !!wallet().personalAccount?.cuentaSaldo
  if (!firstFunding().isOffered || hasMoney || isOpen(incentive)) return closeRoute()
  walletLogFunnelScreenView(
    129,
    '/oPayOnb_incentivoRecarga',
    'Orvel Pay Onboarding - Incentivo Primera Recarga',
    'oPayOnb',
  )
  replaceRoute(incentive)
}
