/*
 * Takes orders for parcels, charges for them and answers questions about them afterwards. A post
 * to `start` either goes to `admit` or through `send`, which checks the order, takes the payment,
 * stores the outcome in `world.courierTransactions` and, if nothing was refused, files the parcel
 * together with its shipment. The app learns the outcome in a second step by polling `getState`,
 * so a refused payment is still an accepted order. `getDetail` then reads the parcel and the
 * shipment that `send` has left in the world, and shows less to the receiver than to the sender.
 */
import {randomInt} from 'node:crypto'
import {anything, flag, list, or, text, whole} from '@/values/records'
import {withThousandsDots} from '@/values/thousands'
import {settleSale} from '../loyalty'
import {paymentFormOf, takePayment} from '../payments'
import {accepted} from '../server/answers'
import {seconds} from '../server/dates'
import type {Answer, Feature, UserCall} from '../server/feature'
import {fingerprintOf, idFromPhone} from '../server/ledger'
import {takenId} from '../wallet'
import {admit, getAdmission} from './admission'
import {findPoint, isLocker} from './points'
import {bagSizeOf, deliveryDate, discountOf, placeOf, priceOf, quote, regionOf, getLanding} from './quotes'
import {isConcerned, readParcel, receiverOf, seedSentParcels, watch, watchFrom, type SentParcel} from './sentParcels'
import {deliveredAt, type Shipment} from './shipments'

/**
 * A refusal carries code 1 if its reason mentions "saldo", otherwise 2. `getState` hands code and
 * reason to the app.
 */
type Outcome = {kind: 'paid'} | {kind: 'refused'; code: 1 | 2; reason: string} | {kind: 'admission'}

declare module '../server/world' {
  interface World {
    /** Payments and admissions by their ids. */
    courierTransactions: Map<string, {userId: string; order: string; at: number; outcome: Outcome}>
  }
}

/**
 * The outcome is stored at once, but `getState` holds it back: 1499 ms after the order it still
 * answers 206, from 1500 ms on it tells the result.
 */
const decidedAfterMs = 1500

export const shipping = {
  channels: {
    'telefono/personas/oneinput': {
      envios_landing_get: getLanding,
      envios_tarifaconsulta_get: quote,
      motorpagoenvios_inicio_post: start,
      envios_estadoconsulta_get: getState,
      envios_detalletransaccion_get: getDetail,
    },
  },
  // Codes of the discounts that the user has already redeemed. `send` adds one only after the
  // payment has gone through.
  newUser: () => ({usedDiscounts: new Set<string>()}),
  seed(world) {
    world.courierTransactions = new Map()
    seedSentParcels(world)
  },
} satisfies Feature

/** Starts the payment of a new parcel, or the admission of parcels that were paid before. */
function start(call: UserCall): Answer {
  const {world, user, now, read} = call
  // Only the fields that both kinds of order share are read here; `send` reads the rest. Without
  // `osType` the order counts as a new parcel.
  const {transaccion_id: id, osType} = read({transaccion_id: text, osType: or(text, '')})
  // The fingerprint covers the whole body, so the same id with, say, another amount is a different
  // order and gets declined below.
  const order = fingerprintOf(call.body)
  const known = world.courierTransactions.get(id)
  // A repeated order is accepted without a second payment, even if the first one was refused:
  // `getState` then tells the old refusal, and another attempt needs a new id. Orders that `send`
  // declines before the payment leave no transaction, so their id can be used again.
  if (known) return known.userId === user.id && known.order === order ? accepted({}) : declined(takenId)
  if (osType === 'normal') {
    // This comes before the transaction is stored, so that an error thrown here leaves the id
    // unused.
    admit(call, id)
    world.courierTransactions.set(id, {userId: user.id, order, at: now(), outcome: {kind: 'admission'}})
    return accepted({})
  }
  return send(call, id, order)
}

const declined = (userMessage: string, statusCode = '409') => ({statusCode, userMessage})

/**
 * Everything that can decline the order is checked before `takePayment`, because nothing here
 * gives money back.
 */
function send(call: UserCall, id: string, wanted: string): Answer {
  const {world, user, now, read} = call
  const body = read({
    envios: list(readParcel),
    flagPago: or(flag, true),
    monto: whole,
    forma_pago_id: text,
    data_billetera: anything,
  })
  // Only the first parcel of the list counts. With an empty list `order` is undefined, which the
  // check below answers with 400.
  const order = body.envios[0]
  const [from, to] = [findPoint(order?.origin.idNimbo ?? ''), placeOf(order?.destination.geolocation ?? [])]
  if (!order || !from || !to) return declined('Los datos de tu envío están incompletos.', '400')
  const size = bagSizeOf(order.orderId)
  if (!size) return declined('No reconocemos esta bolsa. Revisa el número impreso en ella.')
  // Both maps use the bag's number as their key, so a second order for the same bag would
  // overwrite the first parcel and its shipment.
  if (world.sentParcels.has(order.orderId) || world.shipments.has(order.orderId)) {
    return declined('Esta bolsa ya tiene un envío pagado.')
  }
  // A missing `flagPago` reads as true, which means that the sender pays.
  const isPaidByReceiver = !body.flagPago
  if (isPaidByReceiver && order.destination.idNimbo) return declined('Este destino no admite envíos por pagar.')
  const form = paymentFormOf(user, body.forma_pago_id)
  const method = isPaidByReceiver ? '' : (form?.TipoFormaPago ?? '')
  const {coupon} = order.shipping
  const price = priceOf(user, {size, from, to, coupon, method})
  // `monto` is the price that the app showed. It is compared with a newly computed one, so the
  // user pays exactly what they saw or nothing.
  if (price.total !== body.monto) return declined('El valor de tu envío cambió. Revísalo e inténtalo nuevamente.')

  const sale = {
    service: 'courier' as const,
    id: idFromPhone(user, id),
    kind: 'Envío',
    pesos: price.total,
    seller: 'nimbo',
    sellerName: 'Nimbo Express',
  }
  // `reason` is false if the receiver pays, since no money moves now. Otherwise it holds the text
  // of a refusal, or something falsy after a successful payment.
  const reason = !isPaidByReceiver && takePayment(call, body.forma_pago_id, sale, body.data_billetera)
  const isPoor = !!reason && reason.includes('saldo')
  const outcome: Outcome = reason ? {kind: 'refused', code: isPoor ? 1 : 2, reason} : {kind: 'paid'}
  // The outcome is stored before the refusal returns, because `getState` could not report it
  // otherwise.
  world.courierTransactions.set(id, {userId: user.id, order: wanted, at: now(), outcome})
  if (reason) return accepted({})

  // The coupon is used up only here, so a refused payment does not cost the user their discount.
  const code = discountOf(user, {coupon, method})?.code
  if (code) user.usedDiscounts.add(code)
  // A missing `card` marks a parcel that the receiver pays, which `followOnItsWay` and `getDetail`
  // rely on. If `price.days` is [2, 4], `slaTime` reads "2 a 4 días" and `slaDate` is reckoned
  // from the 4.
  const parcel: SentParcel = {
    order,
    receiver: receiverOf(world, order),
    transactionId: id,
    senderId: user.id,
    pesos: price.total,
    sentAt: now(),
    slaTime: `${price.days[0]} a ${price.days[1]} días`,
    slaDate: deliveryDate(now(), price.days[1]),
    card: isPaidByReceiver
      ? undefined
      : {brand: form!.descripcion_3, digits: form!.TipoFormaPago === 'BILLETERA' ? '' : form!.descripcion_2},
    points: isPaidByReceiver ? 0 : earn(call, id, price.total),
  }
  world.sentParcels.set(order.orderId, parcel)
  followOnItsWay(call, parcel)
  return accepted({})
}

/** Adds the points of a shipment, with a movement for the history: shipments are not listed among the purchases. */
function earn({world, user, now}: UserCall, id: string, pesos: number): number {
  const {points} = settleSale(user, {id, company: 'NIMBO', pesos, coupon: ''}, now())
  const text = `Boleta ${id}: pagaste $${withThousandsDots(pesos)} por tu envío con Nimbo Express.`
  world.outbox.send({via: 'mail', to: user.mail, text})
  const title = {icon: 'NIMBOORVEL', title: 'Acumulación por compra', subtitle: 'Envío con Nimbo Express'}
  const detail = 'Estos puntos ya están en tu cuenta Brio Orvel.'
  // The mail goes out in any case, but a shipment without points leaves no movement.
  if (points) user.pointsMovements.push({id, ...title, detail, points, at: now()})
  return points
}

/** Adds a new shipment to the lists of its sender and its receiver. */
function followOnItsWay({world, user, now}: UserCall, {order, receiver, card}: SentParcel) {
  const {orderId: number, emitter, destination} = order
  const point = findPoint(destination.idNimbo)
  // The commune is the second part of the address: "Calle Larga 12, Ñuñoa" gives "Ñuñoa". An
  // address without a comma gives "Santiago".
  const [, commune = 'Santiago'] = destination.street.split(',').map(part => part.trim())
  // Only a delivery to a known point has a `pickup`, and only a locker has a `pin`. The upper
  // bound of `randomInt` is exclusive, so the code runs from 100000 to 999999 and has six digits.
  const shipment: Shipment = {
    number,
    sender: emitter.name,
    kind: 'Nacional',
    paymentType: card ? 'PREPAGO' : 'EPP',
    begunAt: now(),
    commune,
    region: regionOf(commune)[1],
    senderId: user.id,
    ...(point && {
      pickup: {
        name: point.name,
        receiver,
        ...(isLocker(point) && {pin: String(randomInt(100_000, 1_000_000))}),
      },
    }),
  }
  world.shipments.set(number, shipment)
  user.following.unshift(watch(number, `Envío a ${order.receiver.name}`))
  const other = world.users.find(receiver.userId)
  // Someone who sends a parcel to themselves follows it once, as its sender.
  if (other && other !== user) other.following.unshift(watchFrom(order))
}

function getState({world, user, read, now}: UserCall): Answer {
  const transaction = world.courierTransactions.get(read({transaccion_id: text}).transaccion_id)
  // An unknown id and another user's id get the same answer, so nobody learns which ids exist.
  if (transaction?.userId !== user.id) return declined('No encontramos esta transacción.', '404')
  if (now() - transaction.at < decidedAfterMs) return {statusCode: '206', userMessage: 'Estamos en eso.'}
  const {outcome} = transaction
  if (outcome.kind !== 'refused') return {...accepted({}), exitCode: 'S000'}
  return accepted({response_code: outcome.code, user_message: outcome.reason})
}

/** Removes the sender's RUT, which the receiver may not see. */
const withoutRut = (order: SentParcel['order']) => ({...order, emitter: {...order.emitter, identifier: null}})

function getDetail(call: UserCall): Answer {
  const {world, user, read, now} = call
  const {transaccion_id: id, orderId} = read({transaccion_id: or(text, ''), orderId: or(text, '')})
  const transaction = world.courierTransactions.get(id)
  // Admissions have no parcel under their id in `send`, so their owner is answered before the
  // search for one.
  if (transaction?.outcome.kind === 'admission' && transaction.userId === user.id) return getAdmission(call, id)
  // An `orderId` takes precedence over the transaction, which is found by going through the
  // parcels.
  const parcel = orderId
    ? world.sentParcels.get(orderId)
    : [...world.sentParcels.values()].find(({transactionId}) => transactionId === id)
  if (!parcel || !isConcerned(parcel, user)) return declined('Por ahora no podemos mostrar este envío.', '404')
  const {card, pesos, slaTime, slaDate, points} = parcel
  const isSender = parcel.senderId === user.id
  const order = isSender ? parcel.order : withoutRut(parcel.order)
  const envios_data = [{...order, shipping: {...order.shipping, slaTime, slaDate, amount: String(pesos)}}]
  // `send` files the shipment under the same number as the parcel, hence the assertion.
  const shipment = world.shipments.get(order.orderId)!
  // A prepaid parcel was paid when it was sent, the other kind when it is delivered. Delivered to
  // a home, that is 52 hours after the order; until then `deliveredAt` returns undefined and the
  // answer is "PENDIENTE".
  const paidAt = card ? parcel.sentAt : deliveredAt(shipment, now(), user)
  if (!paidAt) {
    envios_data[0]!.shipping.paymentMethod = 'Por pagar'
    const exitCode = isSender ? 'S002' : 'S001'
    return {...accepted({estado_proceso: 'PENDIENTE', envios_data}), exitCode}
  }
  return accepted({
    // Only the sender may see the payment method.
    ...(card && !isSender
      ? {tipoTarjetaCredito: '', ultimos4Digitos: '', metodo_de_pago: 'Pagado por quien lo envió'}
      : {
          tipoTarjetaCredito: card?.brand ?? '',
          ultimos4Digitos: card?.digits ?? '',
          metodo_de_pago: card ? (card.digits ? 'Tarjeta' : card.brand) : 'Envío por pagar',
        }),
    envios: {
      monto: pesos,
      fecha_transaccion: seconds(paidAt),
      envios_data,
      transaccion_id: parcel.transactionId,
      usuario_id: isSender ? user.id : '',
    },
    ...(points > 0 &&
      isSender && {
        fidelidad_data: {nombre_cliente: user.name.toUpperCase(), acumulacion_total: points},
      }),
  })
}
