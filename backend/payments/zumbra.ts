/*
 * Serves sales at tills with the earlier kind of code: a user scans one, then pays or cancels it,
 * and asks for the result. The handlers share the sales in `world.zumbraSales`, where scanning
 * records the reader and paying records the payment. `pay` moves the money immediately but answers
 * with a step only; the outcome appears in `getPayment` once the clock has ended the "running"
 * state.
 */
import {or, text, whole} from '@/values/records'
import {settleSale} from '../loyalty'
import {accepted, withStatus, step} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {paymentFormOf, takePayment} from './waysToPay'

interface TillSale {
  /**
   * Must be in upper case, because `readSale` converts the scanned text before it compares.
   */
  code: string
  id: number
  lines: {code: number; name: string; group: string; quantity: number; price: number}[]
  discount: number
  miles?: number
  /** The user who scanned its code last, and who alone can cancel it. */
  readerId?: string
  /** The user has left the sale after scanning it. */
  isCancelled?: boolean
  /**
   * `order` identifies a repeated request. `message` is the final text for either outcome, written
   * when the payment starts.
   */
  payment?: {userId: string; order: string; state: 'running' | 'paid' | 'refused'; message: string}
}

declare module '../server/world' {
  interface World {
    /** Sales of tills that still show the codes of the earlier payment app. */
    zumbraSales: TillSale[]
  }
}

export const zumbra: Feature = {
  user: {
    'POST sites zumbra/venta/escaneaqr': readSale,
    'POST sites zumbra/venta/defineformapagomall': pay,
    'POST sites zumbra/venta/confirmatelefono': getPayment,
    'POST sites zumbra/venta/cancelatransaccion': cancel,
  },
  seed(world) {
    // Both sales share this array, so a handler must copy lines and not change them. They total
    // 2990 + 2 × 1190 = 5370 pesos, which leaves 4870 for ZUM001 after its discount.
    const lines = [
      {code: 2001, name: 'CAFE LATTE GRANDE', group: 'CAFETERIA', quantity: 1, price: 2990},
      {code: 2014, name: 'MEDIALUNA DE MANTEQUILLA', group: 'PANADERIA', quantity: 2, price: 1190},
    ]
    world.zumbraSales = [
      {code: 'ZUM001', id: 770_001, lines, discount: 500},
      {code: 'ZUM002', id: 770_002, lines, discount: 0, miles: 24},
    ]
  },
}

const totalOf = ({lines}: TillSale) => lines.reduce((sum, {price, quantity}) => sum + price * quantity, 0)

/**
 * The app gets step 2 with the details of a sale that it can show, step 1 for an unknown code, and
 * step 0 for a sale that is over. A running payment doesn't prevent reading.
 */
function readSale({world, user, read}: UserCall) {
  const {CodigoQr} = read({CodigoQr: text})
  const sale = world.zumbraSales.find(({code}) => code === CodigoQr.toUpperCase())
  if (!sale) return step(1, {}, 'No encontramos esta venta. Pide un nuevo código en la caja.')
  if (sale.payment?.state === 'paid') return step(0, {}, 'Esta venta ya fue pagada.')
  if (sale.isCancelled) return step(0, {}, cancelled)
  // Set only after the checks, so a scan that fails doesn't change who may cancel. A later scan by
  // someone else takes that right over.
  sale.readerId = user.id
  const total = totalOf(sale)
  return step(2, {
    CodigoQr: sale.code,
    CodigoTrx: sale.id,
    IdFlujo: 1,
    DescIdFlujo: 'VENTA TIENDA',
    DescuentoTotal: sale.discount,
    MontoTotal: total,
    TotalPago: total - sale.discount,
    OpcionPropina: true,
    DetalleVenta: sale.lines.map(({code, name, group, quantity, price}) => ({
      CodigoProd: code,
      DescriProd: name,
      CodigoGruProd: 7,
      DescriGruProd: group,
      Unidad: 'UN',
      Cantidad: quantity,
      Precio: price,
      Monto: price * quantity,
    })),
    Puntos: sale.miles ? [{CodigoTipoFidelidad: 1}] : [],
    Cupones: sale.discount ? [discountLine(sale.discount)] : [],
  })
}

/**
 * The functions above can use this constant because they read it when a request arrives, after the
 * module has loaded.
 */
const cancelled = 'Esta venta fue cancelada. Pide un nuevo código en la caja.'

/** Cancels a sale, unless it is paid or a payment is in progress. */
function cancel({world, user, read}: UserCall) {
  const {CodigoTrx} = read({CodigoTrx: whole})
  // A user who wasn't the last to scan the sale gets the same 404 as for an unknown id. After a
  // refused payment cancelling is possible again.
  const sale = world.zumbraSales.find(({id, readerId}) => id === CodigoTrx && readerId === user.id)
  if (!sale || (sale.payment && sale.payment.state !== 'refused')) return {...accepted({}), statusCode: '404'}
  // No handler here clears this flag, so the sale can no longer be scanned or paid.
  sale.isCancelled = true
  return accepted({})
}

const discountLine = (pesos: number) => ({
  CodigoFidelidad: 5,
  ValorCupon: pesos,
  cuponId: 'TIENDA',
  CodigoCupon: 0,
  DescripcionCupon: 'Descuento de la tienda',
  GlosaCupones: 'Descuento de la tienda',
  Linea: 1,
})

/**
 * Finds the sale by its number and doesn't ask who scanned it. Once `takePayment` has been called,
 * the answer is step 2 even if it refused, and the app gets the reason from `getPayment`.
 */
function pay(call: UserCall) {
  const {world, user, read, now} = call
  const {CodigoTrx, IdFormaPago, propina} = read({CodigoTrx: whole, IdFormaPago: text, propina: or(whole, 0)})
  const sale = world.zumbraSales.find(({id}) => id === CodigoTrx)
  // A missing tip counts as 0. A negative one is turned away because it would lower the amount
  // charged.
  if (!sale || propina < 0) return step(0, {}, 'No encontramos esta venta.')
  if (sale.isCancelled) return step(0, {}, cancelled)
  const order = [IdFormaPago, propina].join(' ')
  const {payment: former} = sale
  // The same user with the same method and tip is repeating a request, and gets step 2 again
  // without a second charge. A different tip makes a different order, which is refused. After a
  // refused payment the code goes on to a new attempt.
  if (former && former.state !== 'refused') {
    if (former.userId === user.id && former.order === order) return step(2)
    return step(1, {}, former.state === 'paid' ? 'Esta venta ya fue pagada.' : 'Esta venta se está pagando.')
  }
  // The same text is `codigoTx` of the purchase and `idTransaccion` in `getPayment`, so the three
  // must change together.
  const id = `zumbra-${sale.id}`
  // The tip is kept out of `due`: with 4870 due and a tip of 500, the card is charged 5370 but
  // `settleSale` gets 4870.
  const due = totalOf(sale) - sale.discount
  const reason = takePayment(call, IdFormaPago, {
    service: 'zumbra',
    id,
    kind: 'Compra en tienda',
    pesos: due + propina,
    seller: 'tindra',
    sellerName: 'Tindra Providencia',
  })
  const payment: TillSale['payment'] = {userId: user.id, order, state: 'running', message: reason ?? '¡Pago realizado!'}
  sale.payment = payment
  // Changes the object stored on the sale above, which is how `getPayment` sees the decision.
  world.clock.after(2, () => (payment.state = reason ? 'refused' : 'paid'))
  const form = paymentFormOf(user, IdFormaPago)
  // `takePayment` already refuses a missing method, so the test of `form` only narrows its type
  // for the purchase below.
  if (reason || !form) return step(2)
  const {points} = settleSale(user, {id, company: 'TINDRA', pesos: due, coupon: ''}, now())
  user.purchases.unshift({
    codigoTx: id,
    codigoEmpresa: 'TINDRA',
    tipoOrigen: 'TIENDA',
    place: 'Tindra Providencia',
    at: now(),
    lines: sale.lines.map(line => ({...line, code: String(line.code), unit: 'UN'})),
    card: {name: form.descripcion_3, digits: form.descripcion_2},
    points,
    miles: sale.miles,
    coupons: sale.discount ? [{id: 'TIENDA', name: 'Descuento de la tienda', value: sale.discount}] : [],
    tip: propina,
  })
  return step(2)
}

/**
 * Only the user who started the payment gets an answer; a sale that is unknown or has no payment
 * gives the same 404. `Autorizado` is 1 for a paid sale and 2 for a refused one, and both come
 * with status 200.
 */
function getPayment({world, user, read}: UserCall) {
  const {CodigoTrx} = read({CodigoTrx: whole})
  const payment = world.zumbraSales.find(({id}) => id === CodigoTrx)?.payment
  if (payment?.userId !== user.id) return {...accepted({}), statusCode: '404'}
  // The bank has not decided yet.
  if (payment.state === 'running') return withStatus(202, {statusCode: '202'})
  const Autorizado = payment.state === 'paid' ? 1 : 2
  const data = {Autorizado, CodigoTrx, codigoEmpresa: 'TINDRA', idTransaccion: `zumbra-${CodigoTrx}`}
  return withStatus(200, accepted(data, payment.message))
}
