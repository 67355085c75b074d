import {openRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {openTransferTopUpSheet} from './openTransferTopUpSheet'

export const canTopUpByCard = () => userDataState.current.formasDePago.some(({kind}) => kind === 'oneclick')

/** For who needs more money for what they are about to pay: they come back to it. */
export const topUpOnTheWay = (): unknown =>
  canTopUpByCard() ? openRoute('/orvelpay/abono/tarjeta', {isForCheckout: true}) : openTransferTopUpSheet()
