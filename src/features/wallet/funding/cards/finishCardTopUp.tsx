import {closeRoute} from '@/design/navigation'
import {ask} from '@/design/questions'
import {firebaseGenericTag} from '@/platform/analytics'
import {showOperationFailed} from '../../accountStates/failurePages'
import {returnToWallet} from '../../openWallet'
import {returnToWalletHome} from '../../WalletStore'
import type {CardTopUp} from './CardTopUp'
import {CardTopUpSuccessPage} from './CardTopUpSuccessPage'

/** Carries out a top-up and shows its result. After a refusal the user can choose another amount or card. */
export async function finishCardTopUp(topUp: CardTopUp, isForCheckout: boolean): Promise<void> {
  const outcome = await topUp.confirm(isForCheckout)
  if (outcome?.kind === 'done') {
    const isRead = await ask<true>(
      answer => (
        <CardTopUpSuccessPage movement={outcome.movement} isForCheckout={isForCheckout} onLeave={() => answer(true)} />
      ),
      'page',
    ).answered
    if (!isRead) return
    // Returns to the checkout, where the new balance can be used.
    if (isForCheckout) return closeRoute()
    returnToWalletHome()
    return firebaseGenericTag('billetera_retirar_agregar')
  }
  if (outcome?.kind !== 'refused') return
  const {message, wasTakenOn} = outcome.refusal
  if (isForCheckout && !wasTakenOn) {
    const title = 'No pudimos realizar la transacción'
    const choice = await showOperationFailed({title, message, primaryLabel: 'Ir a inicio'})
    if (choice) await returnToWallet()
    return
  }
  const failure = {title: 'Algo salió mal 😲', message}
  if (isForCheckout) {
    await showOperationFailed({...failure, primaryLabel: 'Entendido'})
    return
  }
  // "Reintentar" returns to the page with the amount and the card, which is still open below.
  const choice = await showOperationFailed({...failure, primaryLabel: 'Reintentar', secondaryLabel: 'Ir al inicio'})
  if (choice === 'secondary') returnToWalletHome()
}
