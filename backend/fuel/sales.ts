import {anything, or, text, whole} from '@/values/records'
import {couponOfSale, settleSale} from '../loyalty'
import {paymentFormOf, takePayment} from '../payments'
import {accepted, withStatus} from '../server/answers'
import {signedOver, type Answer, type Feature, type UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {movementTexts, moveMoney, ownSide, transferOf} from '../wallet'

/** A sale that waits for its payment. Features add theirs with `offerSale`. */
export interface OpenSale {
  id: string
  /** "ORVELCOMBUSTIBLE", "TINDRA", … */
  company: string
  /** "COMBUSTIBLE_ASISTIDO", "TIENDA", … */
  origin: string
  /** Ledger account that receives the money. */
  seller: string
  sellerName: string
  /** Returns the pesos before coupons, or `undefined` when the sale is no longer available. */
  price: (order: Order) => number | undefined
  /** Returns whether the user may pay an attendant. */
  takesCash?: (user: User) => boolean
  /** Returns the litres of fuel in the sale. */
  litres?: (order: Order) => number | undefined
  onPaid: (payment: Payment) => void
}

/** The customer's choice, where the sale does not determine it. */
interface Order {
  pesos?: number
  product?: string
}

export interface Payment {
  user: User
  saleId: string
  company: string
  origin: string
  at: number
  order: Order
  method: typeof attendant
  /** `pesos` is the price before coupons, `due` what was paid. */
  pesos: number
  due: number
  tip: number
  carbon: number
  points: number
  coupons: {id: string; name: string; value: number}[]
  giveBack: (pesos: number) => void
}

interface PaymentProcess {
  number: string
  userId: string
  saleId: string
  /** The order as text. An order for the same sale that differs is not a repetition. */
  order: string
  company: string
  origin: string
  begunAt: number
  state: 'running' | 'paid' | 'refused'
  /** Text for the user. */
  message: string
  isAtStation: boolean
  /** The turn of the prize wheel that came with the payment. */
  wheelEvent?: string
}

declare module '../server/world' {
  interface World {
    openSales: Map<string, OpenSale>
    payments: PaymentProcess[]
  }
}

export const sales: Feature = {
  user: {
    'POST people telefono/personas/venta': paySale,
    'GET people telefono/personas/venta': signedOver(() => '{}', getPayment),
  },
  seed: world => Object.assign(world, {openSales: new Map(), payments: []}),
}

export const offerSale = (world: World, sale: OpenSale) => void world.openSales.set(sale.id, sale)

function paySale(call: UserCall): Answer {
  const {idTransaccion, ...order} = call.read({
    idTransaccion: text,
    tipoFormaPago: text,
    idFormaPago: text,
    cupones: or(text, ''),
    propina: or(whole, 0),
    huellaCarbono: or(whole, 0),
    dataBilletera: anything,
    montoTelefono: or(whole, undefined),
    productoTelefono: or(text, undefined),
  })
  const payment = startPayment(call, idTransaccion, {
    kind: order.tipoFormaPago,
    method: order.idFormaPago,
    coupon: order.cupones,
    tip: order.propina,
    carbon: order.huellaCarbono,
    wallet: order.dataBilletera,
    pesos: order.montoTelefono,
    product: order.productoTelefono,
  })
  return typeof payment === 'string'
    ? accepted({codigoRespuesta: 0}, payment)
    : accepted({codigoRespuesta: 3, numeroProceso: payment.number}, 'Estamos procesando tu compra')
}

const attendant = {descripcion_3: 'Pago al atendedor', descripcion_2: ''}

interface PaymentOrder extends Order {
  /** "ESTACION" pays the attendant. */
  kind: string
  method: string
  coupon: string
  tip: number
  carbon: number
  /** Authorisation of the wallet. */
  wallet: unknown
}

/**
 * Starts the payment of a sale, or returns the reason for a refusal. Idempotent: a repeated order returns the payment
 * that is already running.
 */
export function startPayment(call: UserCall, saleId: string, order: PaymentOrder): PaymentProcess | string {
  const {world, user} = call
  const known = world.payments.find(payment => payment.saleId === saleId && payment.state !== 'refused')
  const {kind, wallet: _, ...chosen} = order
  const isAtStation = kind === 'ESTACION'
  const wanted = JSON.stringify({isAtStation, ...chosen})
  if (known?.userId === user.id && known.order === wanted) return known
  if (known) return known.state === 'paid' ? 'Esta venta ya fue pagada.' : 'Esta venta ya se está pagando.'
  const sale = world.openSales.get(saleId)
  const pesos = sale?.price(order)
  if (!sale || !pesos || order.tip < 0 || order.carbon < 0) return 'Esta venta ya no está disponible.'
  if (isAtStation && !sale.takesCash?.(user)) return 'Esta venta se paga en la app.'
  const outcome = takeMoney(call, sale, pesos, order)
  const process: PaymentProcess = {
    number: String(700_000 + world.payments.length),
    userId: user.id,
    saleId,
    order: wanted,
    company: sale.company,
    origin: sale.origin,
    begunAt: world.clock.now(),
    state: 'running',
    message: '',
    isAtStation,
  }
  world.payments.push(process)
  world.clock.after(isAtStation ? 6 : 1.5, () => {
    if (typeof outcome === 'string') return void Object.assign(process, {state: 'refused', message: outcome})
    const message = isAtStation ? '¡Listo! Recibimos tu pago' : 'Tu pago fue aprobado'
    Object.assign(process, {state: 'paid', message})
    world.openSales.delete(saleId)
    sale.onPaid(outcome)
  })
  return process
}

/** Returns the reason when the payment is refused. */
function takeMoney(call: UserCall, sale: OpenSale, pesos: number, order: PaymentOrder): Payment | string {
  const {world, user} = call
  const {id: saleId, company, origin, seller, sellerName} = sale
  const now = world.clock.now()
  const bought = {id: saleId, company, pesos, coupon: order.coupon, litres: sale.litres?.(order)}
  const coupon = couponOfSale(user, bought, now)
  // Without the coupon the customer would pay more than the app has shown.
  if (order.coupon && !coupon) return 'Tu cupón ya no está disponible.'
  const due = pesos - (coupon?.discount ?? 0) + order.tip + order.carbon
  const form = order.kind === 'ESTACION' ? attendant : paymentFormOf(user, order.method)
  const isCharged = form !== attendant && due > 0
  const extras = order.tip + order.carbon
  const kind = company === 'TINDRA' ? 'Compra en tienda' : 'Combustible'
  const charge = {service: 'fuel' as const, id: saleId, kind, pesos: due, extras, seller, sellerName}
  const refusal = isCharged && takePayment(call, order.method, charge, order.wallet)
  if (refusal) return refusal
  if (!form) return 'Este método de pago ya no está disponible.'
  return {
    user,
    saleId,
    company,
    origin,
    at: now,
    order,
    method: form,
    pesos,
    due,
    tip: order.tip,
    carbon: order.carbon,
    ...settleSale(user, bought, now),
    giveBack(back) {
      const id = `${saleId}-devolucion`
      const isWallet = form !== attendant && 'TipoFormaPago' in form && form.TipoFormaPago === 'BILLETERA'
      if (isWallet) {
        const text = movementTexts('Devolución', kind, [sellerName], ownSide(user))
        moveMoney(world, user, {id, from: seller, pesos: back, tipo: 'ABONOS', subTipo: 'TRANSFERENCIA', texts: text})
      } else {
        world.ledger.post({id, kind: 'devolucion', movements: transferOf(seller, `bank:${order.method}`, back)})
      }
    },
  }
}

/** Returns HTTP 202 while the payment is running. */
function getPayment({world, user, query}: UserCall): Answer {
  const payment = world.payments.find(({number, userId}) => number === query.numeroProceso && userId === user.id)
  if (!payment) return {...accepted({}), statusCode: '404', userMessage: 'No encontramos esta compra.'}
  const {state, saleId, isAtStation, begunAt, message, company, origin} = payment
  if (state === 'running') {
    const isYoung = world.clock.now() - begunAt < 700
    const onlineMessage = isYoung ? 'Validando tu medio de pago' : 'Confirmando tu compra'
    const userMessage = isAtStation ? 'Esperando tu pago en la estación' : onlineMessage
    return withStatus(202, {statusCode: '202', userMessage})
  }
  const closing = {codigoEmpresa: company, tipoOrigen: origin, idTransaccion: saleId, fechaTx: begunAt}
  return withStatus(200, accepted({estadoCierre: state === 'paid' ? 'OK' : 'NOK', ...closing}, message))
}
