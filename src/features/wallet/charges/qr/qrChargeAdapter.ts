/*
 * Turns the back end's responses about a QR payment into evidence that it was paid, was refused or
 * is still undecided. The readers replace missing or unreadable parts with defaults, so `judge`
 * can work on any response, and the first answer and the final one both go through it.
 */
import type {PaymentEvidence} from '@/session/payments/paymentAdapter'
import {amount, optional, or, orUnreadable, record, text, textOrEmpty, type Read} from '@/values/records'
import {walletAdapterWith, type WalletOrder} from '../../operations/walletAdapter'

export type QrFailure = {title: string; message: string}

export const noAnswer = 'Lo sentimos, ha ocurrido un error, intente nuevamente.'

const gloss = record({
  tipoMovimiento: textOrEmpty,
  haciaTitulo: textOrEmpty,
  haciaSubTitulo: textOrEmpty,
  haciaDetalle: textOrEmpty,
  desdeTitulo: textOrEmpty,
  desdeSubTitulo: textOrEmpty,
  desdeDetalle: textOrEmpty,
})
const movement = record({
  transaccionMonto: optional(amount),
  transaccionCodigoAutorizacion: optional(text),
  /** Shown as the back end writes it. */
  transaccionFechaDatetime: optional(text),
  glosa: orUnreadable(gloss, gloss({})),
})
/**
 * An empty object is a valid movement because each field is optional or has a fallback, which is
 * what makes it usable as the default. A new required field would break this line, and `readEnd`
 * below relies on the same property.
 */
const readMovement = orUnreadable(movement, movement({}))

const end = record({
  estado: optional(text),
  cierreEstado: optional(text),
  descripcion: or(text, ''),
  transaccion: readMovement,
})
const readEnd = or(end, end({}))

export type QrPayment = {
  estado: string
  descripcion: string
  transaccion: Omit<Read<typeof movement>, 'transaccionMonto'> & {transaccionMonto: number}
}

type QrOrder = WalletOrder & {pesos: number}

/** Pays another user's QR charge. After a refusal the user can try again under the same ids. */
export const qrChargeAdapter = walletAdapterWith<QrOrder, QrPayment, QrFailure>({
  idOf: 'item',
  isOnce: true,
  refusals: ['500'],
  explain: (_, {code, message}) => ({
    title: message || noAnswer,
    message: code === '500' ? 'La cuenta de destino no se encuentra disponible. Por favor inténtalo más tarde.' : '',
  }),
  judgeStart(order, data) {
    const end = judge(data, order.pesos)
    // A first response without a verdict becomes `taken`; in `judgeEnd` the same response stays
    // `nothing`.
    return end.kind === 'nothing' ? {kind: 'taken'} : end
  },
  judgeEnd: ({pesos}, data) => judge(data, pesos),
})

function judge(data: unknown, pesos: number): PaymentEvidence<QrPayment, QrFailure> {
  const {estado, cierreEstado, descripcion, transaccion} = readEnd(data)
  // A `NOK` in either field wins because it is tested first: `estado` `OK` with `cierreEstado`
  // `NOK` is a refusal.
  if (estado === 'NOK' || cierreEstado === 'NOK') {
    const refusal = {title: 'No fue posible realizar el pago', message: descripcion}
    return {kind: 'refused', refusal, message: descripcion}
  }
  if (estado !== 'OK' && cierreEstado !== 'OK') return {kind: 'nothing', message: descripcion}
  // The money has moved, even if the movement can't be read.
  const {transaccionMonto = pesos} = transaccion
  // `estado` is written as `OK` because the response may have said so in `cierreEstado` alone. If
  // an order of 2500 gets a movement without an amount, the receipt says 2500.
  return {kind: 'paid', receipt: {estado: 'OK', descripcion, transaccion: {...transaccion, transaccionMonto}}}
}
