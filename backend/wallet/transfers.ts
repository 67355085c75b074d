/*
 * Moves money between two wallets, either as a plain payment to a phone number or as the payment
 * of a charge. A request is first turned into an `Order`, or into a message that refuses it. Plain
 * payments and COBRO charges go to `startOperation` with a callback that checks and pays, while a
 * COBROQR charge is checked and paid within the request. Both ways meet in `carryOut`, which moves
 * the money, updates the messages and notifies the payee. Ends are looked up by transaction id in
 * the payer's `walletOperations`, so a repeated QR order is answered without paying again.
 */
import {randomUUID} from 'node:crypto'
import {formatDateAndTime} from '@/values/dates'
import {or, text, whole} from '@/values/records'
import {refused, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {UserCall} from '../server/feature'
import {idFromPhone} from '../server/ledger'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {limits} from './account'
import {movementTexts, ownSide} from './movementTexts'
import {isOver, type Message} from './messages'
import {
  complaintAboutPaying,
  isClosed,
  moveMoney,
  noteMovement,
  tellMovement,
  walletAccount,
  type WalletMovement,
} from './movements'
import {notify, pesos} from './notices'
import {findOperation, startOperation, getOperation} from './operations'

/* Transfers between wallets, and payments of charges. */

export const transferOperations = {
  gateway_transferenciasinternas_preautorizar: transfer,
  gateway_transferenciasinternas_consultar: getEnd,
}

type Order = {payee: User; amount: number; comment: string; kind: 'PAGO' | 'COBRO' | 'COBROQR'; charge?: Message}

function transfer(call: UserCall) {
  const {user, read} = call
  const order = readOrder(call)
  if (typeof order === 'string') return refused(order, '400')
  // A repeat of a known order skips the check for a closed payee, so that it can still get its
  // earlier end if that account was closed in the meantime.
  const isKnown = user.walletOperations.has(read({transaccionId: text}).transaccionId)
  if (isClosed(order.payee) && !isKnown) return refused(noPayee, order.kind === 'COBROQR' ? '500' : '400')
  const wanted = [order.kind, order.charge?.id ?? order.payee.id, order.amount].join(' ')
  if (order.kind !== 'COBROQR') {
    return startOperation(call, wanted, id => {
      // The checks belong in the callback: the charge or the balance may change between the order
      // and the moment it is carried out.
      const complaint = complaintAbout(call, order)
      return complaint ? {reason: complaint, screen: '1'} : carryOut(call, order, id)
    })
  }
  // A QR charge is paid at once and this response has the result, because the other user is waiting beside the payer.
  const {transaccionId: id, transaccionCodigo: code} = read({transaccionId: text, transaccionCodigo: text})
  const known = findOperation(call, id, wanted)?.end
  // Must come before `complaintAbout`, which would refuse the repeat because the first payment has
  // closed the charge. An end with `pesos` is a movement; a refusal has a reason instead.
  if (known && 'pesos' in known) return getQrPayment(user, known)
  const complaint = complaintAbout(call, order)
  if (complaint) return refused(complaint, '400')
  const end = carryOut(call, order, idFromPhone(user, id))
  // Reached only after a payment, so a refused QR order leaves no entry here.
  user.walletOperations.set(id, {code, order: wanted, end})
  return getQrPayment(user, end)
}

function readOrder({world, user, read}: UserCall): Order | string {
  const {transaccionSubTipo: kind, ...order} = read({
    monto: whole,
    cuentaId: text,
    transaccionSubTipo: text,
    comentario: or(text, ''),
    mensajeId: or(text, ''),
    telefonoCredito: or(text, ''),
  })
  if (order.cuentaId !== user.accountNumber) return 'No encontramos tu cuenta.'
  const {monto: amount, comentario: comment} = order
  if (kind === 'PAGO') {
    // Only wallet state 1 can be paid. State 2, opened without a PIN, gets the same message as an
    // unknown phone.
    const payee = world.users.withPhone(Number(order.telefonoCredito))
    return payee?.walletState === 1
      ? {payee, amount, comment, kind}
      : 'Tu contacto no tiene una cuenta Orvel Pay activa.'
  }
  const charge = world.walletMessages.find(({id}) => id === order.mensajeId)
  // Kind and amount must match the stored charge: an order for 3999 doesn't find a charge of 4000.
  if (!charge || charge.kind !== kind || charge.pesos !== amount) return 'No encontramos este cobro.'
  return orderOf(charge)
}

const orderOf = (charge: Message): Order => ({
  payee: charge.from,
  amount: charge.pesos,
  comment: charge.comment,
  kind: charge.kind,
  charge,
})

/** Pays a charge for another user, without a phone. */
export const payCharge = (world: World, user: User, charge: Message) =>
  carryOut({world, user}, orderOf(charge), randomUUID())

const noPayee = 'La cuenta de destino no se encuentra disponible'

function complaintAbout({world, user}: UserCall, {payee, amount, charge}: Order): string | undefined {
  if (payee === user) return 'No puedes pagarte a ti mismo.'
  if (isClosed(payee)) return noPayee
  // A charge with no `to` is open to any payer; otherwise only the user it names can pay it.
  if (charge && (charge.state !== 'CREADA' || (charge.to && charge.to !== user) || isOver(world, charge)))
    return 'Este cobro ya no está pendiente.'
  if (amount < 1 || amount > limits.transferenciasinternas.maximo) return 'Este monto está fuera de los límites.'
  return complaintAboutPaying(world, user, amount)
}

function carryOut({world, user}: Pick<UserCall, 'world' | 'user'>, order: Order, id: string): WalletMovement {
  const {payee, amount, comment, kind, charge} = order
  const movement = {
    id,
    pesos: amount,
    tipo: 'TRANSFERENCIASINTERNAS',
    subTipo: kind,
    texts: movementTexts(
      'Pago realizado',
      {PAGO: 'Pago entre usuarios', COBRO: 'Pago de cobro', COBROQR: 'Pago de cobro QR'}[kind],
      ownSide(user),
      ownSide(payee),
      comment,
      'Pago recibido',
    ),
  } as const
  const end = moveMoney(world, user, {...movement, to: walletAccount(payee)})
  noteMovement(world, payee, {...movement, signo: 'CREDITO'})
  if (charge) {
    // Closing the charge is what makes `complaintAbout` refuse a second payment. `to` now names
    // the payer, also where the charge was open to anyone.
    Object.assign(charge, {state: 'CERRADA_OK', to: user, paidAt: end.at} satisfies Partial<Message>)
  } else {
    // A payment without a charge gets a message of its own, closed from the start and put at the
    // front of the list.
    world.walletMessages.unshift({
      id: `pago-${id}`,
      at: world.clock.now(),
      from: user,
      to: payee,
      kind: 'PAGO',
      state: 'CERRADA_OK',
      pesos: amount,
      comment,
    })
  }
  notify(world, payee, {
    title: charge ? `${user.name} pagó tu cobro` : `${user.name} te envió dinero`,
    text: `Recibiste ${pesos(amount)} en tu cuenta Orvel Pay.`,
    path: `/billetera_cobros_pagos?phone=${user.phone}`,
  })
  return end
}

function getEnd(call: UserCall) {
  const {transaccionId} = call.read({transaccionId: text})
  const end = call.user.walletOperations.get(transaccionId)?.end
  // A QR payment must look the same here as in the answer to its order. Anything else, an unknown
  // id included, goes to `getOperation`.
  return end && 'pesos' in end && end.subTipo === 'COBROQR' ? getQrPayment(call.user, end) : getOperation(call)
}

/** The response for a payment by QR code. The app shows its date as it is formatted here. */
const getQrPayment = (user: User, end: WalletMovement) =>
  result({
    estado: 'OK',
    descripcion: 'Pago realizado',
    transaccion: {
      ...tellMovement(user, end),
      transaccionFechaDatetime: formatDateAndTime(new Date(dateTime(end.at))),
    },
  })
