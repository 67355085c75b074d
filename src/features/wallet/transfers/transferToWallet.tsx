import {openRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import type {TransactionType} from '@/values/enumerations'
import {showOperationFailed, showTransactionFailed} from '../accountStates/failurePages'
import {buildTransferAmountView, type TransferAmount} from '../operations/buildTransferAmountView'
import type {Recipient} from '../operations/confirmTransferAmount'
import {executeWalletOutflow, type OutflowOutcome, type WalletOutflow} from '../operations/executeWalletOutflow'
import {needPayingAccount} from '../operations/payingAccount'
import {returnToWalletHome} from '../WalletStore'
import {WalletAccountTile} from './WalletAccountTile'

/** Asks for the amount, and transfers it to a contact's wallet. */
export function openTransferToWallet(contact: Recipient, type: TransactionType = 'tef'): void {
  openAmount(contact, {type})
}

/** Asks for the amount, and pays it to a contact's wallet. */
export const openPayToContact = (contact: Recipient) =>
  openAmount(contact, {type: 'pay', title: '¿Cuánto quieres pagar?', buttonLabel: 'Pagar'})

type AmountTexts = {type: TransactionType; title?: string; buttonLabel?: string}

function openAmount(contact: Recipient, texts: AmountTexts) {
  const view = buildTransferAmountView({
    ...texts,
    contact,
    contactTile: <WalletAccountTile contact={contact} isChosen />,
    async onConfirm(amount) {
      const outcome = await payContact(contact, amount)
      if (outcome.kind !== 'done') return
      openRoute('/orvelpay/movimiento', {movement: outcome.movement})
      // It may lie under the page of a link, where the user could pay the same amount again.
      view.close()
    },
  })
}

function payContact({name, phone}: Recipient, {pesos, comment}: TransferAmount): Promise<OutflowOutcome> {
  firebaseGenericTag('billetera_enviar_pago_contactos', {monto: pesos})
  return payInsideWallet({
    type: 'pay',
    what: phone,
    pesos,
    data: {
      telefonoCreditoNombre: name,
      telefonoCredito: phone,
      transaccionSubTipo: 'PAGO',
      comentario: comment,
    },
  })
}

type Payment = Pick<WalletOutflow, 'type' | 'what' | 'pesos' | 'data' | 'prompt'>

/** Pays another wallet. After a refusal the user reads why, and can try again. */
export async function payInsideWallet(payment: Payment): Promise<OutflowOutcome> {
  const {cuentaId} = (await needPayingAccount()) ?? {}
  if (!cuentaId) return {kind: 'over'}
  const outcome = await executeWalletOutflow({
    ...payment,
    operation: 'gateway_transferenciasinternas_preautorizar',
    unexplained: 'Tuvimos un problema al pagar el cobro, inténtalo nuevamente',
    data: {cuentaId, localOExterior: 'L', tipoFlujo: 'SINAJUSTE', ...payment.data},
  })
  if (outcome.kind !== 'refused') return outcome
  const {message, wasTakenOn} = outcome.refusal
  if (wasTakenOn) {
    // "Reintentar" closes the message and returns to the page with the amount, which is still open below.
    await showTransactionFailed(message, payment.type === 'pay' ? 'Reintentar' : 'Salir', payment.type)
    return outcome
  }
  const choice = await showOperationFailed({
    title: 'Algo salió mal 😲',
    message,
    primaryLabel: 'Reintentar',
    secondaryLabel: 'Salir',
  })
  if (choice === 'primary') return payInsideWallet(payment)
  if (choice === 'secondary') returnToWalletHome()
  return outcome
}
