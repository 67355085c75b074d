/*
 * Takes orders from the app, charges them and reports on them. `createOrder` checks the request,
 * lets `sell` price it, takes the payment and stores one `Order` in `world.storeOrders`; after the
 * bank's delay `recordOrder` adds it to the purchases. Progress is not stored: `getOrder` works it
 * out from the time since `at`. The notices and the answers to the app therefore agree only
 * because both count with `steps` and `bankSeconds`.
 */
import {anything, list, or, record, text, whole} from '@/values/records'
import {couponOfSale, settleSale} from '../loyalty'
import {tellStatus, withdrawStatus} from '../inbox/status'
import {paymentFormOf, takePayment} from '../payments'
import {authorisationOf} from '../payments/purchases'
import {dateTime} from '../server/dates'
import type {UserCall} from '../server/feature'
import {fingerprintOf, idFromPhone} from '../server/ledger'
import {appLink} from '../server/links'
import type {User} from '../server/users'
import {readOrderedItem, sell, type SoldItem} from './soldItems'
import {locationOf, storeAt, type StoreSite} from './stores'
import {declined, done} from './visit'

interface Order {
  id: string
  /**
   * Compared when an id arrives again, to tell a repeated request from a different order under the
   * same id.
   */
  fingerprint: string
  number: string
  userId: string
  site: StoreSite
  items: SoldItem[]
  /**
   * The sum before any discount. With 3380 here, a store promotion of 700 and no coupon, `due` is
   * 2680 and `discount` is 700.
   */
  pesos: number
  due: number
  /**
   * Covers promotion and coupon together, so `discount - promotion` is the coupon's share.
   */
  discount: number
  /** The part of `discount` that comes from the store's promotions. */
  promotion: number
  preparation: string
  isPrepared: boolean
  /**
   * In milliseconds. The progress of the order is counted from this moment.
   */
  at: number
  card: {name: string; digits: string; id: string; kind: string}
  points: number
  coupons: {id: string; name: string; value: number}[]
  /** Why the bank refused the payment. */
  refusal?: string
}

declare module '../server/world' {
  interface World {
    storeOrders: Map<string, Order>
  }
}

/** The steps of the preparation. `after` is in seconds from the payment. */
const steps = [
  {key: 'RECIBIDO', after: 0, label: 'Recibimos tu pedido', message: 'Recibimos tu pedido. Pronto lo prepararemos.'},
  {key: 'PREPARANDO', after: 12, label: 'En preparación', message: 'Estamos preparando tu pedido.'},
  {key: 'LISTO', after: 45, label: 'Listo para retirar', message: '¡Tu pedido está listo! Retíralo en el mesón.'},
  {key: 'ENTREGADO', after: 80, label: 'Entregado', message: 'Entregamos tu pedido. ¡Que lo disfrutes!'},
]

/**
 * For this long `getOrder` reports the payment as still running. `recordOrder` waits equally long,
 * so a purchase does not enter the history while the app still shows it as pending.
 */
const bankSeconds = 1.5

/** Idempotent: the app repeats an order when the response was lost. */
export function createOrder(call: UserCall) {
  const {world, user, read} = call
  const order = read({
    ubicacionId: text,
    pedidoId: text,
    ventaData: record({monto: whole, items: list(readOrderedItem)}),
    pagoData: record({idFormaPago: text, dataBilletera: anything}),
    fidelidadData: record({cupones: or(text, '')}),
    tipoPreparacion: or(text, ''),
    promocionesData: or(record({descuentoTotal: whole}), {descuentoTotal: 0}),
  })
  const fingerprint = fingerprintOf(order)
  const known = world.storeOrders.get(order.pedidoId)
  // Looked up before anything is priced or charged, so a repeat cannot take the payment twice. The
  // same id with other content, or from another user, gets a 409.
  if (known) {
    const isSame = known.userId === user.id && known.fingerprint === fingerprint
    return isSame ? done({pedidoId: known.id}) : declined('Este pedido ya existe.', '409')
  }

  const site = storeAt(order.ubicacionId)
  if (!site) return declined('No encontramos esta tienda.')
  const {monto, items: ordered} = order.ventaData
  const {descuentoTotal} = order.promocionesData
  const sold = sell(ordered, monto, descuentoTotal)
  // `sell` returns either the priced items or a string with the reason for the refusal.
  if (typeof sold === 'string') return declined(sold, '409')

  // Already reduced by the store's promotion, unlike the `pesos` of the stored order, which keeps
  // `monto`. The coupon is judged and settled on this lower sum.
  const pesos = monto - descuentoTotal
  const skus = sold.map(({sku}) => sku)
  const sale = {id: order.pedidoId, company: 'TINDRA', pesos, coupon: order.fidelidadData.cupones, skus}
  const coupon = couponOfSale(user, sale, world.clock.now())
  // An empty code means that no coupon was sent. A code that yields no coupon stops the order
  // before the payment; otherwise the user would be charged without the expected discount.
  if (sale.coupon && !coupon) return declined('Tu cupón ya no está disponible.', '409')
  const due = pesos - (coupon?.discount ?? 0)
  const {idFormaPago, dataBilletera} = order.pagoData
  const payment = {
    service: 'store' as const,
    id: idFromPhone(user, order.pedidoId),
    kind: 'Compra en Tindra',
    pesos: due,
    seller: `store:${site.store.code}`,
    sellerName: site.store.name,
  }
  const method = paymentFormOf(user, idFormaPago)
  // With nothing due there is nothing to charge, but only for a payment form that was found for
  // the user. An unknown form still goes through `takePayment`, even for 0 pesos.
  const isFree = method && !due
  const refusal = isFree ? undefined : takePayment(call, idFormaPago, payment, dataBilletera)
  // Numbers continue from the count of stored orders: the first is T-101, the second T-102. Points
  // and coupons are settled only if the payment was not refused.
  const created: Order = {
    id: order.pedidoId,
    fingerprint,
    number: `T-${String(101 + world.storeOrders.size)}`,
    userId: user.id,
    site,
    items: sold,
    pesos: monto,
    due,
    discount: monto - due,
    promotion: descuentoTotal,
    preparation: order.tipoPreparacion || 'Llevar',
    isPrepared: !!order.tipoPreparacion,
    at: world.clock.now(),
    card: {
      name: method?.descripcion_3 ?? '',
      digits: method?.descripcion_2 ?? '',
      id: idFormaPago,
      kind: method?.TipoFormaPago ?? '',
    },
    refusal,
    ...(refusal ? {points: 0, coupons: []} : settleSale(user, sale, world.clock.now())),
  }
  // A refused order is stored too, because the reply below is the same in both cases and the app
  // learns of the refusal from `getOrder`.
  world.storeOrders.set(created.id, created)
  if (!refusal) world.clock.after(bankSeconds, () => recordOrder(call, created))
  return done({pedidoId: created.id})
}

/** Adds an order that the bank has accepted to the history, and notifies the user of each step of its preparation. */
function recordOrder({world, user}: UserCall, order: Order) {
  const {id, site, items: ordered, at, card, points, coupons, number, isPrepared, promotion} = order
  // Puts the newest purchase first.
  user.purchases.unshift({
    codigoTx: id,
    codigoEmpresa: 'TINDRA',
    tipoOrigen: 'SCANGO',
    place: site.store.name,
    at,
    lines: ordered.map(item => ({
      code: item.sku,
      name: item.nombre,
      group: item.categoriaNombre,
      unit: 'UN',
      quantity: item.cantidad,
      price: item.total / item.cantidad,
    })),
    card,
    points,
    coupons: [...(promotion ? [{id: 'TIENDA', name: 'Descuento de la tienda', value: promotion}] : []), ...coupons],
  })
  // Without a preparation there are no steps to announce, so the purchase in the history is all
  // that is recorded.
  if (!isPrepared) return
  // All steps share this id, so that the last one can withdraw what the earlier ones announced.
  const told = `pedido-${id}`
  const url = appLink(`/tienda/estado_pedido?pedidoId=${id}`)
  const tell = (message: string) => tellStatus(world, user, {id: told, title: `Pedido ${number}`, text: message, url})
  tell(steps[0]!.message)
  // The first step is announced at once, the others are timed from now, which is `bankSeconds`
  // after the order. PREPARANDO thus comes 13.5 seconds after `at`, just when `wireOrder` counts
  // it as passed.
  for (const {key, after, message} of steps.slice(1)) {
    world.clock.after(after, () => (key === 'ENTREGADO' ? withdrawStatus(world, user, told) : tell(message)))
  }
}

export function getOrder({world, user, read, now}: UserCall) {
  const order = world.storeOrders.get(read({pedidoId: text}).pedidoId)
  // Somebody else's order gets the same answer as an unknown id, so the reply does not reveal that
  // it exists.
  if (!order || order.userId !== user.id) return declined('No encontramos este pedido.')
  const seconds = (now() - order.at) / 1000
  if (seconds < bankSeconds) {
    const userMessage = seconds < 0.7 ? 'Validando tu medio de pago...' : 'Confirmando tu compra...'
    return done({estado: 'EN_CURSO', pedido: {userMessage}})
  }
  // Reported only after the bank's delay, although the refusal has been known since the order was
  // created.
  if (order.refusal) return done({estado: 'TERMINADO_NOK', pedido: {userMessage: order.refusal}})
  return done({estado: 'TERMINADO_OK', pedido: wireOrder(order, user, seconds)})
}

function wireOrder(order: Order, user: User, seconds: number) {
  const {id, number, site, items: ordered, pesos, due, discount, at, card, points, coupons, isPrepared} = order
  // At 20 seconds the limits 1.5 and 13.5 have passed but 46.5 has not, so two steps remain and
  // the current one is PREPARANDO. An order without preparation counts as having passed all steps
  // and shows ENTREGADO.
  const passed = isPrepared ? steps.filter(({after}) => after + bankSeconds <= seconds) : steps
  // `getOrder` calls this only from `bankSeconds` on, when the first step has passed, so the
  // fallback merely satisfies the type.
  const current = passed.at(-1) ?? steps[0]!
  const location = locationOf(site)
  // Derived from the order's time instead of being stored. The code shown here has to equal the
  // one in the purchase history.
  const authorisation = authorisationOf(at)
  return {
    pedidoId: id,
    tipoPedido: 'SCAN_GO',
    display_id: number,
    tienePreparacion: isPrepared,
    ventaData: {feeDelivery: 0, monto: pesos, fechaPos: String(at), items: ordered},
    pagoData: {
      codigoCliente: 'DRAVIPERSONAS',
      codigoEmpresa: 'TINDRA',
      montoPago: due,
      descuentoTotal: discount,
      idCliente: user.id,
      idFormaPago: card.id,
      ordenDePago: `OP-${authorisation}`,
      propina: 0,
      tipoFormaPago: card.kind,
      tipoOperacionComercial: location.tipoOperacionComercial,
      tipoPago: 'APP',
      tipoOrigen: location.tipoOrigen,
    },
    fechaPedido: new Date(at).toISOString(),
    respuestaAutorizadorPago: {
      autorizado: 1,
      tipoTarjetaCredito: card.name,
      codigoAutorizacion: authorisation,
      ultimos4Digitos: card.digits,
      resultadoAutorizacion: 0,
      ordenDePago: `OP-${authorisation}`,
      descripcionRespuestaAutorizacion: 'Aprobado',
      idTransaccionCliente: Number(authorisation),
      codigoRespuesta: 0,
    },
    estadoTienda: current.key,
    fidelidadData: {
      codigoFidelidad: user.programme,
      codigoTipoFidelidad: user.programme,
      valorFidelidad: '',
      nombreCliente: user.name,
      descripcionTipoFidelidad: '',
      cupones: coupons.map(coupon => ({
        CodigoFidelidad: 5,
        ValorCupon: coupon.value,
        cuponId: coupon.id,
        CodigoCupon: 0,
        DescripcionCupon: coupon.name,
        GlosaCupones: coupon.name,
      })),
      puntosOrvel: points ? [{CodigoTrx: id, ValorPuntos: points}] : [],
    },
    registroEstadosTienda: Object.fromEntries(
      steps.map(({key, label, message, after}, index) => {
        const isPast = passed.some(step => step.key === key)
        // `steps` is sorted by `after`, so the passed ones form its beginning and their count is
        // the index of the next. With two passed, the states are OK, OK, EN_CURSO and NOK; with
        // all four passed, none is EN_CURSO.
        const isNext = index === passed.length
        return [
          key,
          {
            mensajeUsuario: message,
            fecha: dateTime(at + after * 1000),
            estado: isPast ? 'OK' : isNext ? 'EN_CURSO' : 'NOK',
            orden: index + 1,
            visible: true,
            glosa: label,
          },
        ]
      }),
    ),
    estado: 'TERMINADO_OK',
    ubicacionData: {
      codigoEmpresa: location.codigoEmpresa,
      ubicacionDireccion: location.ubicacionDireccion,
      ubicacionNombreApp: location.ubicacionNombreApp,
      ubicacionComuna: location.ubicacionComuna,
      tipoOperacionComercial: location.tipoOperacionComercial,
    },
    fechaEntregaEstimada: dateTime(at + 10 * 60_000),
    tipoPreparacion: order.preparation,
    itemsFront: ordered.map(item => ({
      idProducto: item.id,
      name: item.nombre,
      price: item.total,
      quantity: item.cantidad,
      listasModificadores: item.listasModificadores,
      modificadoresVariantes: item.listaVariantes.map(chosen => ({
        idVariante: chosen.id,
        name: chosen.nombre,
        price: chosen.precio,
        quantity: chosen.cantidad,
        listasModificadores: chosen.listasModificadores,
      })),
    })),
    fechaPedidoLocal: dateTime(at),
  }
}
