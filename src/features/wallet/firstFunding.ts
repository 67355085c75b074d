import {observable} from 'mobx'
import {closeRoute, openRoutes, replaceRoute} from '@/design/navigation'
import {walletLogFunnelScreenView} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import {wallet} from './WalletStore'

/** Whether the owner of a new wallet is being offered a first top-up. */
export const firstFunding = perUser(() => observable({isOffered: false}))

const topUpPages = ['/orvelpay/abono', '/orvelpay/abono/como', '/orvelpay/abono/tarjeta', '/orvelpay/datos-cuenta']

/** Returns the page from which the user has opened the top-up, for example a checkout. */
const originOfTopUp = () => openRoutes().findLast(({name}) => name.startsWith('/') && !topUpPages.includes(name))?.name

/**
 * Leaves a page of a top-up. The owner of a new wallet who returns to its home without a top-up sees the benefits once
 * more.
 */
export function leaveTopUp(): void {
  const {personalAccount, homeData} = wallet()
  // Until the balance is up to date, it may lack the money that the user has just transferred.
  const isEmpty = personalAccount?.cuentaSaldo === 0 && !homeData.hasFailed && !homeData.isLoading
  if (!firstFunding().isOffered || !isEmpty || originOfTopUp() !== '/orvelpay') return closeRoute()
  walletLogFunnelScreenView(
    129,
    '/oPayOnb_incentivoRecarga',
    'Orvel Pay Onboarding - Incentivo Primera Recarga',
    'oPayOnb',
  )
  replaceRoute('/orvelpay/abono/incentivo')
}
