import {AppConfig} from '../../../network/endpoints'
import {pay, type PaymentState} from '../../../session/payments/payment'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import {PaymentType} from '../../../values/enumerations'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import type {SaleOutcome} from '../../../session/payments/paySale'
import {consultapp, iniciapago} from './islandApi'

/** The longest that the engine follows a payment which it has not yet answered. */
const usualSeconds = 60

/** Pays what an attendant has rung up, and follows the payment for as long as the engine does. */
export async function payIslandSale(
  {sale, tip, coupon, paysAttendant}: FuelCheckout,
  method: PaymentMethod,
  wallet: object | undefined,
): Promise<SaleOutcome> {
  const order = {
    transaccion_id: sale.id,
    monto_total: sale.total,
    propina: tip,
    huella_carbono: sale.carbon.pesos,
    kg_huella_carbono: sale.carbon.kilograms,
    cupones: coupon.code ? [coupon.code] : [],
    tipo_forma_pago: paysAttendant ? 'ESTACION' : PaymentType[method.kind],
    forma_pago_id: method.code,
    ...(wallet && {data_billetera: wallet}),
  }
  let within = usualSeconds * 1000
  let isTakenUp = false
  const send = async () => {
    const {state, validFor} = await iniciapago(order)
    if (validFor) {
      isTakenUp = true
      within = validFor * 1000
    }
    return state
  }
  const ask = async (): Promise<PaymentState<undefined, string>> => {
    const state = await consultapp(sale.id)
    return state.kind === 'unknown' && isTakenUp ? {kind: 'refused', refusal: ''} : state
  }
  const outcome = await pay({
    what: `isla:${sale.id}`,
    newId: () => sale.id,
    send,
    ask,
    every: AppConfig.paymentPollPeriodMs,
    within: () => within,
    // The engine takes the money of each sale once.
    resends: true,
  })
  if (outcome.kind === 'refused') return {kind: 'refused', refusal: {message: outcome.refusal, isAtOnce: false}}
  if (outcome.kind === 'running') return outcome
  const {CodigoEmpresa: codigoEmpresa, CodigoTrx: idTransaccion} = sale.toPrice
  return {
    kind: 'paid',
    receipt: {estadoCierre: 'OK', codigoEmpresa, idTransaccion, tipoOrigen: 'COMBUSTIBLE_VENTAISLA', fechaTx: 0},
  }
}
