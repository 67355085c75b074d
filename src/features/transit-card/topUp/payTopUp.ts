import {closeRoute, replaceRoute, type Routes} from '../../../design/navigation'
import {showWaiting} from '../../../design/waiting'
import {generateTransactionId} from '../../../network/transactionId'
import {pay} from '../../../session/payments/payment'
import {pesos as asPesos} from '../../../values/thousands'
import {returnToZezHome} from '../TransitCardStore'
import {wireMethodOf} from '../../../session/payments/paymentMethods'
import {showZezError} from '../ZezErrorPage'
import {createZezTopUp, getZezTopUpStatus} from '../zezApi'
import {logZezView, tagZez} from '../zezEvents'
import {askWalletEnvelope} from './walletEnvelope'

/** Pays a top-up and shows how it ended. */
export async function payTopUp({pesos, card, method}: Routes['/zez/pago']): Promise<void> {
  const {tarjetaId} = card
  const wireMethod = wireMethodOf(method)
  const details = {Monto: pesos, Ntarjeta: tarjetaId, MP: wireMethod.tipoFormaPago}
  tagZez('Checkout_Pagar', {...details, id_MP: method.code})
  if (method.kind === 'wallet') tagZez('Exito_Vista')
  const envelope = await askWalletEnvelope(method, pesos, 'Spot')
  if (!envelope) return

  let transactionId = ''
  const stopWaiting = showWaiting()
  const outcome = await pay<true, string>({
    what: `zez:${tarjetaId}`,
    choice: asPesos(pesos),
    newId: generateTransactionId,
    send: id => createZezTopUp(id, tarjetaId, pesos, {...wireMethod, ...envelope}),
    ask(id) {
      transactionId = id
      return getZezTopUpStatus(id)
    },
    every: 4000,
    times: 20,
  }).finally(stopWaiting)

  // It stands on the card's home.
  if (outcome.kind === 'earlier') return returnToZezHome()
  if (outcome.kind === 'running') return replaceRoute('/zez/carga-en-proceso')
  if (outcome.kind === 'paid') {
    logZezView('success')
    tagZez('Exito_Vista', {...details, id_MP: transactionId})
    return replaceRoute('/zez/carga-lista', {pesos, card, method})
  }
  logZezView('refusedPayment')
  tagZez('Error_Vista', {Mensaje: outcome.refusal})
  await showZezError(outcome.refusal)
  // Another amount or way to pay may do.
  closeRoute()
  replaceRoute('/zez/monto', {isAutomatic: false})
}
