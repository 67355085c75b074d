/*
 * Lets a user read a sale from its QR code, pay it and ask for the outcome, and lets a local
 * caller open new sales. The sales live in `world.qrSales`, and the state of a payment is kept on
 * the sale itself. `startPayment` takes the money at once but leaves the payment "running" until
 * the world's clock settles it, so the app learns the result by calling `getPayment`. Reading uses
 * the id in the QR code, while `getPayment` uses the transaction id that `readSale` has returned.
 */
import {list, or, text, whole} from '@/values/records'
import {couponOfSale, settleSale} from '../loyalty'
import {accepted, HttpError} from '../server/answers'
import {dateTime} from '../server/dates'
import {signedOver, type Call, type Feature, type UserCall} from '../server/feature'
import {appLink} from '../server/links'
import {setting} from '@/platform/settings'
import {openSale, seededSales, type QrSale} from './qrSeed'
import {paymentFormOf, takePayment} from './waysToPay'

declare module '../server/world' {
  interface World {
    /** Sales at partners' tills, by the id in their QR code. */
    qrSales: Map<string, QrSale>
  }
}

/** Payments at partners' tills, which show a QR code for each sale. */
export const qrSales: Feature = {
  user: {
    'GET paymentApp telefono/personas/motorqrconsultaqr': signedOver(() => '{}', readSale),
    'POST paymentApp telefono/personas/motorqrinicio': startPayment,
    'GET paymentApp telefono/personas/motorqrconsulta': signedOver(() => '{}', getPayment),
  },
  open: {'POST local qr-sale': makeSale},
  // The key must be the sale's own id, because `readSale` and `startPayment` look a sale up with
  // the text from the QR code.
  seed(world) {
    world.qrSales = new Map(seededSales(world.clock.now()).map(sale => [sale.id, sale]))
  },
}

/** Returns a refusal. With code 1 the app shows the message. */
const refusal = (userMessage: string) => accepted({cod_respuesta: 1}, userMessage)

/** Returns why the user can't pay a sale, for example because another user is paying it. */
function complaintAbout(sale: QrSale | undefined, {user, now}: UserCall): string | undefined {
  // The order matters: a paid sale is reported as paid even after its code has expired. A refused
  // payment passes both payment checks, so the sale can be tried again until it expires. The
  // user's own running payment isn't a complaint here either; `startPayment` deals with it before
  // it calls this function.
  if (!sale) return 'No encontramos esta venta. Pide un nuevo código en la caja.'
  if (sale.payment?.state === 'paid') return 'Esta venta ya fue pagada.'
  if (sale.payment?.state === 'running' && sale.payment.userId !== user.id) return 'Esta venta se está pagando.'
  // The comparison is strict, so a code still works in the very millisecond of `expiresAt`.
  return sale.expiresAt < now() ? 'Este código ya venció. Pide uno nuevo en la caja.' : undefined
}

/**
 * `complaintAbout` already has a message for a missing sale. The extra `!sale` test narrows the
 * type for `describe`, so the fallback after `??` is never reached.
 */
function readSale(call: UserCall) {
  const sale = call.world.qrSales.get(call.query.qr_id ?? '')
  const complaint = complaintAbout(sale, call)
  return !sale || complaint ? refusal(complaint ?? '') : accepted({cod_respuesta: 0, ...describe(sale)})
}

/**
 * Gives the price before any discount. The lunch in the seed comes to 2 × 5490 + 2790 + 2 × 1990 =
 * 17750 pesos.
 */
const totalOf = ({lines}: QrSale) => lines.reduce((sum, {price, quantity}) => sum + price * quantity, 0)

/**
 * Times on a sale are in milliseconds, but the app gets whole seconds here, apart from
 * `fecha_transaccion`, which is the formatted date stripped to its digits. `total_pago` takes off
 * only the merchant's discount, for example 17750 - 1500 = 16250. A coupon is not known yet at
 * this point; `startPayment` subtracts it.
 */
function describe(sale: QrSale) {
  const {merchant, accepts} = sale
  const total = totalOf(sale)
  return {
    transaccion_id: sale.transactionId,
    qr_id: sale.id,
    deeplink: linkTo(sale.id),
    vencimiento: Math.floor(sale.expiresAt / 1000),
    fecha_actualizacion: Math.floor(sale.createdAt / 1000),
    estado: 'PENDIENTE',
    id_transaccion_comercio: `C-${sale.id}`,
    pasarela: 1,
    data_configuracion: {
      autorizador_fidelidad: sale.isInProgramme,
      autorizador_puntos: sale.isInProgramme,
      pago_autorizador_billetera: accepts.includes('BILLETERA'),
      pago_autorizador_oneclick: accepts.includes('ONECLICK'),
      pago_autorizador_banes: accepts.includes('BANES'),
    },
    data_comercio: {
      id_comercio: merchant.id,
      nombre_comercio: merchant.name,
      logo: merchant.logo,
      fidelidad_codigo_empresa: merchant.company,
      fidelidad_codigo_sitio: merchant.site,
    },
    data_venta: {
      tipo_origen: 'PAGO_QR',
      monto_venta: total,
      fecha_transaccion: dateTime(sale.createdAt).replace(/\D/g, ''),
      total_pago: total - sale.discount,
      propina: 0,
      monto_descuento_comercio: sale.discount,
      sucursal_direccion: merchant.address,
      sucursal_id: merchant.branch,
      productos: sale.lines.map(({code, name, group, price, quantity}) => ({
        unidad: 'UN',
        precio: price,
        monto: price * quantity,
        descripcion_producto: name,
        codigo_producto: code,
        codigo_grupo_producto: '07',
        descripcion_grupo_producto: group,
        cantidad: quantity,
      })),
    },
  }
}

/** Seconds until the bank has decided. */
const decisionSeconds = 2

/**
 * Checks run from the cheapest to the one that moves money: the sale, a repeated order,
 * complaints, the payment method, the coupon, and last `takePayment`. Nothing is stored on the
 * sale before `takePayment` has answered, so an early refusal leaves the sale as it was. A refusal
 * by `takePayment` is still answered with code 0, and its reason reaches the app through
 * `getPayment`.
 */
function startPayment(call: UserCall) {
  const {world, user, read, now, body} = call
  const {qr_id, cupones, id_forma_pago} = read({
    qr_id: text,
    cupones: list(text),
    id_forma_pago: text,
    tipo_forma_pago: text,
  })
  // The id of the payment method and all coupon ids form the key that tells a repeated order from
  // a new one.
  const sale = world.qrSales.get(qr_id)
  if (!sale) return {...accepted({}), statusCode: '404'}
  const order = [id_forma_pago, ...cupones].join(' ')
  // This has to come before `complaintAbout`, which would answer a repeat of a successful order
  // with "already paid". A refused payment is left out, so the same order can be sent again as a
  // new attempt.
  if (sale.payment?.userId === user.id && sale.payment.state !== 'refused') {
    // Idempotent: the app repeats an order whose response was lost.
    if (sale.payment.order === order) return accepted({cod_respuesta: 0})
    return refusal(sale.payment.state === 'paid' ? 'Esta venta ya fue pagada.' : 'Esta venta se está pagando.')
  }
  const complaint = complaintAbout(sale, call)
  if (complaint) return refusal(complaint)
  const form = paymentFormOf(user, id_forma_pago)
  if (!form) return refusal('Este método de pago ya no está disponible.')
  if (!sale.accepts.includes(form.TipoFormaPago)) return refusal('El comercio no recibe este método de pago.')

  // The transaction id also identifies the payment in `takePayment`. A retry after a refusal uses
  // the same id.
  const {merchant, transactionId: id} = sale
  const [coupon = ''] = cupones
  const sold = {id, company: merchant.company, pesos: totalOf(sale) - sale.discount, coupon}
  // Outside the programme no coupon is looked up, so an order with a coupon is refused below.
  const used = sale.isInProgramme ? couponOfSale(user, sold, now()) : undefined
  // Without the coupon the user would pay more than the price that they saw.
  if (coupon && !used) return refusal('Tu cupón ya no está disponible.')
  // `sold.pesos` keeps the amount before the coupon, and only this local amount is charged. With
  // 16250 due and a coupon of 1000, the charge is 15250.
  const pesos = sold.pesos - (used?.discount ?? 0)
  const seller = `merchant:${merchant.id}`
  // A coupon may have left nothing to pay.
  const reason = pesos
    ? takePayment(
        call,
        form.CodigoFormaPago,
        {service: 'partner', id, kind: 'Pago QR', pesos, seller, sellerName: merchant.name},
        body.data_billetera,
      )
    : undefined
  // The outcome is known here but hidden: `reason` is stored at once, and `getPayment` shows it
  // only after the clock has changed the state. The callback changes this same object, so it must
  // be the one that is assigned to the sale.
  const payment: QrSale['payment'] = {userId: user.id, order, state: 'running', reason}
  sale.payment = payment
  world.clock.after(decisionSeconds, () => (payment.state = reason ? 'refused' : 'paid'))
  // The purchase goes to the front of the list, with the card's name and digits copied as text, so
  // it stays readable after the payment method is removed.
  if (!reason) {
    const {points, coupons} = settleSale(user, sold, now())
    user.purchases.unshift({
      codigoTx: id,
      codigoEmpresa: merchant.company,
      tipoOrigen: 'PAGO_QR',
      place: merchant.name,
      at: now(),
      lines: sale.lines.map(line => ({...line, unit: 'UN'})),
      card: {name: form.descripcion_3, digits: form.descripcion_2},
      points,
      coupons: [
        ...(sale.discount ? [{id: 'comercio', name: 'Descuento Comercio', value: sale.discount}] : []),
        ...coupons,
      ],
    })
  }
  return accepted({cod_respuesta: 0})
}

/**
 * The map is keyed by QR id, so finding a transaction takes a scan. An unknown transaction, a sale
 * without a payment and a payment by another user all get the same 404, because `payment?.userId`
 * then differs from the caller's id.
 */
function getPayment({world, user, query}: UserCall) {
  const sale = [...world.qrSales.values()].find(({transactionId}) => transactionId === query.transaccion_id)
  const payment = sale?.payment
  if (payment?.userId !== user.id) return {...accepted({}), statusCode: '404'}
  if (payment.state === 'running') return {...accepted({}), statusCode: '206'}
  return payment.state === 'paid' ? accepted({cod_respuesta: 0}) : refusal(payment.reason ?? '')
}

/**
 * The app link is a single query value of the outer link, so it is encoded as a whole. Otherwise a
 * character such as "&" in it would end the value early.
 */
const linkTo = (id: string) =>
  `${setting('DYNAMIC_LINK_DOMAIN')}/qr?link=${encodeURIComponent(appLink(`/pago_qr?qr_id=${id}`))}`

/** Creates a sale, for example with {"accepts": ["BILLETERA"]}. Returns its code and the link in the till's QR code. */
function makeSale({world, read, now}: Call) {
  // Leaving out `accepts` means every known type, while an empty list means none.
  const {accepts, discount} = read({accepts: or(list(text), null), discount: or(whole, 0)})
  const known = ['BILLETERA', 'ONECLICK', 'BANES'] as const
  // Rejects an unknown type before the sale exists; the filter below would drop it silently.
  if (accepts?.some(type => !(known as readonly string[]).includes(type))) throw new HttpError(400)
  // Ids continue from the size of the map: after the five seeded sales the first is q9000006. They
  // stay distinct only as long as sales are never removed. Filtering `known` also removes
  // duplicates and fixes the order, so BANES, BILLETERA, BANES becomes BILLETERA, BANES.
  const sale = openSale(`q${String(9_000_001 + world.qrSales.size)}`, now(), {
    discount,
    accepts: known.filter(type => accepts?.includes(type) ?? true),
  })
  world.qrSales.set(sale.id, sale)
  return {code: sale.id, link: linkTo(sale.id)}
}
