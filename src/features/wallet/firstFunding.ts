import {observable} from 'mobx'
import {closeRoute, isOpen, replaceRoute} from '@/design/navigation'
import {walletLogFunnelScreenView} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import {wallet} from './WalletStore'

/** Whether the owner of a new wallet is being offered a first top-up. */
export const firstFunding = perUser(() => observable({isOffered: false}))

const incentive = '/orvelpay/abono/incentivo'

/** Leaves a top-up. The owner of a new wallet who has not topped it up sees the benefits once more. */
export function leaveTopUp(): void {
  const {personalAccount, homeData} = wallet()
  // Until the balance is up to date, it may lack the money that the user has just transferred.
  const isEmpty = personalAccount?.cuentaSaldo === 0 && !homeData.hasFailed && !homeData.isLoading
  if (!firstFunding().isOffered || !isEmpty || isOpen(incentive)) return closeRoute()
  walletLogFunnelScreenView(
    129,
    '/oPayOnb_incentivoRecarga',
    'Orvel Pay Onboarding - Incentivo Primera Recarga',
    'oPayOnb',
  )
  replaceRoute(incentive)
}
