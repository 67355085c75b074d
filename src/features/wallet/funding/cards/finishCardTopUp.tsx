import {closeRoute} from '@/design/navigation'
import {ask} from '@/design/questions'
import {firebaseGenericTag} from '@/platform/analytics'
import {showOperationFailed} from '../../accountStates/failurePages'
import {showWalletError} from '../../showWalletError'
import {returnToWalletHome} from '../../WalletStore'
import type {CardTopUp} from './CardTopUp'
import {CardTopUpSuccessPage} from './CardTopUpSuccessPage'

/** Carries out a top-up and shows its result. After a refusal the user can choose another amount or card. */
export async function finishCardTopUp(topUp: CardTopUp, isForCheckout: boolean): Promise<void> {
  const outcome = await topUp.confirm(isForCheckout)
  if (outcome?.kind === 'done') {
    await ask(
      close => <CardTopUpSuccessPage movement={outcome.movement} isForCheckout={isForCheckout} onLeave={close} />,
      'page',
    ).answered
    // Returns to the checkout, where the new balance can be used.
    if (isForCheckout) return closeRoute()
    returnToWalletHome()
    return firebaseGenericTag('billetera_retirar_agregar')
  }
  if (outcome?.kind !== 'refused') return
  const {message, wasTakenOn} = outcome.refusal
  if (isForCheckout && !wasTakenOn) return showWalletError('No pudimos realizar la transacción', message)
  const failure = {title: 'Algo salió mal 😲', message}
  if (isForCheckout) {
    await showOperationFailed({...failure, primaryLabel: 'Entendido'})
    return
  }
  // "Reintentar" returns to the page with the amount and the card, which is still open below.
  const choice = await showOperationFailed({...failure, primaryLabel: 'Reintentar', secondaryLabel: 'Ir al inicio'})
  if (choice === 'secondary') returnToWalletHome()
}
