/*
 * Sells one-off top-ups for transit cards and reports their progress. startTopUp checks the order,
 * takes the payment and records it under the transaction id in user.transit.topUps; getTopUp finds
 * that record and derives the status from its age alone. The pesos reach the card later through
 * the world's clock, so a top-up reads as confirmed before the balance has changed.
 */
import {anything, text, whole} from '@/values/records'
import {result} from '../server/answers'
import type {UserCall} from '../server/feature'
import {idFromPhone} from '../server/ledger'
import {paymentFormOf, takePayment} from '../payments'
import {takenId} from '../wallet'
import {findCard, isCardNumber} from './cards'
import {declined} from './declined'
import {rewardTopUp} from './promotion'

/** A paid top-up, which the operator confirms a moment later. */
export interface PendingTopUp {
  at: number
  /** Card, amount and payment method. The id is refused for any other order. */
  order: string
}

const seller = 'zez'
export const limits = {least: 1000, most: 25_000}

/** Milliseconds until the operator confirms a top-up. */
const confirmedAfterMs = 1500

export function startTopUp(call: UserCall) {
  const {world, user, now} = call
  const order = call.read({
    transaccionId: text,
    tarjetaId: text,
    montoRecarga: whole,
    idFormaPago: text,
    tipoFormaPago: text,
    dataBilletera: anything,
  })
  const {transaccionId: id, tarjetaId, montoRecarga: pesos, idFormaPago} = order
  // A repeat must match this text, such as '77001122 2000 tarjeta-bruno-1', to succeed without a
  // second payment.
  const wanted = [tarjetaId, pesos, idFormaPago].join(' ')
  const known = user.transit.topUps.get(id)
  if (known) return known.order === wanted ? result({}) : declined(takenId)
  if (!isCardNumber(tarjetaId)) return declined('El número de tarjeta zez! no es válido.')
  if (pesos < limits.least || pesos > limits.most) return declined('El monto de tu carga no es válido.')
  const form = paymentFormOf(user, idFormaPago)
  const refusal = takePayment(
    call,
    idFormaPago,
    {service: 'transitCard', id: idFromPhone(user, id), kind: 'Carga zez!', pesos, seller, sellerName: 'zez!'},
    order.dataBilletera,
  )
  if (refusal) return declined(refusal)

  // Reached only after an accepted payment, so a declined order leaves no entry under its id.
  rewardTopUp(world, user, pesos)
  user.transit.topUps.set(id, {at: now(), order: wanted})
  // The number may belong to no stored card. The top-up is then still paid and recorded, but no
  // history or balance changes.
  const card = findCard(user, tarjetaId)
  card?.topUps.unshift({id, at: now(), pesos, kind: 'RA', method: form!.TipoFormaPago, digits: form!.descripcion_2})
  // Simulates that the user activates the top-up at a totem an hour later.
  world.clock.after(3600, () => card && (card.balance += pesos))
  return result({})
}

export function getTopUp({user, read, now}: UserCall) {
  const topUp = user.transit.topUps.get(read({transaccionId: text}).transaccionId)
  if (!topUp) return declined('No encontramos esta carga.', '404')
  if (now() - topUp.at < confirmedAfterMs) return declined('Tu carga está en proceso.', '202')
  return result({transaccion: {estadoCierre: 'OK', descripcionEstadoCierre: 'Carga lista para activar'}})
}
