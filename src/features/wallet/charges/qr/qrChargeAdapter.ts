import type {PaymentState} from '@/session/payments/paymentAdapter'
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
  /** Shown as it comes. */
  transaccionFechaDatetime: optional(text),
  glosa: orUnreadable(gloss, gloss({})),
})
const readMovement = orUnreadable(movement, movement({}))

const readEnd = record({
  estado: optional(text),
  cierreEstado: optional(text),
  descripcion: or(text, ''),
  transaccion: readMovement,
})

export type QrPayment = {
  estado: string
  descripcion: string
  transaccion: Omit<Read<typeof movement>, 'transaccionMonto'> & {transaccionMonto: number}
}

const failure = (title: string, message = ''): PaymentState<never, QrFailure> => ({
  kind: 'refused',
  refusal: {title, message},
})

type QrOrder = WalletOrder & {pesos: number}

/** Somebody else's code. */
export const qrChargeAdapter = walletAdapterWith<QrOrder, QrPayment, QrFailure>({
  isOnce: true,
  refusals: ['500'],
  judgeStart({pesos}, answer) {
    if (answer.kind === 'answer') return judge(answer.data, pesos)
    const title = answer.message || noAnswer
    return answer.code === '500'
      ? failure(title, 'La cuenta de destino no se encuentra disponible. Por favor inténtalo más tarde.')
      : failure(title)
  },
  judgeEnd: ({pesos}, end) => judge(end, pesos),
})

/** Only what says so is paid, or refused. */
function judge(data: unknown, monto: number): PaymentState<QrPayment, QrFailure> {
  const {estado, cierreEstado, descripcion, transaccion} = readEnd(data)
  if (estado === 'NOK' || cierreEstado === 'NOK') {
    return failure('No fue posible realizar el pago', descripcion)
  }
  if (estado !== 'OK' && cierreEstado !== 'OK') return {kind: 'running'}
  // The money has moved, whatever else can be read.
  const {transaccionMonto = monto} = transaccion
  return {kind: 'paid', receipt: {estado: 'OK', descripcion, transaccion: {...transaccion, transaccionMonto}}}
}
