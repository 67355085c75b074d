import type {PaymentState} from '@/session/payments/paymentAdapter'
import {or, real, looseRecord as record, text, words, type Read} from '@/values/records'
import {walletAdapterWith, type WalletOrder} from '../../operations/walletAdapter'

export type QrFailure = {title: string; message: string}

export const noAnswer = 'Lo sentimos, ha ocurrido un error, intente nuevamente.'

/** That it was paid is certain before anything else can be read. */
const readPayment = record({
  estado: or(text, 'OK'),
  descripcion: words,
  transaccion: record({
    transaccionMonto: or(real, 0),
    transaccionCodigoAutorizacion: words,
    /** Shown as it comes. */
    transaccionFechaDatetime: words,
    glosa: record({
      tipoMovimiento: words,
      haciaTitulo: words,
      haciaSubTitulo: words,
      haciaDetalle: words,
      desdeTitulo: words,
      desdeSubTitulo: words,
      desdeDetalle: words,
    }),
  }),
})

export type QrPayment = Read<typeof readPayment>

const readEnd = record({estado: words, cierreEstado: words, descripcion: words})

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
  const {estado, cierreEstado, descripcion} = readEnd(data)
  if (estado === 'NOK' || cierreEstado === 'NOK') {
    return failure('No fue posible realizar el pago', descripcion)
  }
  if (estado !== 'OK' && cierreEstado !== 'OK') return {kind: 'running'}
  const payment = readPayment(data)
  payment.transaccion.transaccionMonto ||= monto
  return {kind: 'paid', receipt: payment}
}
