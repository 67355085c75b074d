import {anything, list, listOrEmpty, or, record, text, whole, type Read} from '../../src/values/records'
import {applyPromotions, totalOf} from '../../src/features/store/promotions/discounts'
import {couponOfSale, settleSale} from '../loyalty'
import {paymentFormOf, takePayment} from '../payments'
import {dateTime} from '../server/dates'
import type {UserCall} from '../server/feature'
import {appLink} from '../server/links'
import type {User} from '../server/users'
import {discounts, items, optionLists, optionsOf, shelf, soldOut} from './goods'
import {locationOf, storeAt, type StoreSite} from './stores'
import {declined, done} from './visit'

const option = record({id: text, nombre: text, precio: whole, cantidad: whole})
const chosenList = record({id: text, nombre: text, modificadores: list(option)})
const variant = record({
  id: text,
  nombre: text,
  precio: whole,
  cantidad: whole,
  listasModificadores: listOrEmpty(chosenList),
})
const orderedItem = record({
  id: text,
  precio: whole,
  cantidad: whole,
  nombre: text,
  total: whole,
  sku: text,
  categoriaId: text,
  categoriaNombre: text,
  listaVariantes: listOrEmpty(variant),
  listasModificadores: listOrEmpty(chosenList),
})

type OrderedItem = Read<typeof orderedItem>

interface Order {
  id: string
  number: string
  userId: string
  site: StoreSite
  items: OrderedItem[]
  pesos: number
  due: number
  discount: number
  preparation: string
  isPrepared: boolean
  at: number
  card: {name: string; digits: string; id: string; kind: string}
  points: number
  coupons: {id: string; name: string; value: number}[]
  /** Why nothing was paid. */
  refusal?: string
}

declare module '../server/world' {
  interface World {
    storeOrders: Map<string, Order>
  }
}

/** Seconds from the payment until each step of the counter. */
const steps = [
  {key: 'RECIBIDO', after: 0, label: 'Recibimos tu pedido', message: 'Recibimos tu pedido. Pronto lo prepararemos.'},
  {key: 'PREPARANDO', after: 12, label: 'En preparación', message: '¡Manos a la obra! Estamos preparando tu pedido.'},
  {key: 'LISTO', after: 45, label: 'Listo para retirar', message: '¡Tu pedido está listo! Retíralo en el mesón.'},
  {key: 'ENTREGADO', after: 80, label: 'Entregado', message: 'Entregamos tu pedido. ¡Que lo disfrutes!'},
]

const bankSeconds = 1.5

/** The same order twice is one order: an answer may have been lost. */
export function createOrder(call: UserCall) {
  const {world, user, read} = call
  const order = read({
    ubicacionId: text,
    pedidoId: text,
    ventaData: record({monto: whole, items: list(orderedItem)}),
    pagoData: record({idFormaPago: text, dataBilletera: anything}),
    fidelidadData: record({cupones: or(text, '')}),
    tipoPreparacion: or(text, ''),
    promocionesData: or(record({descuentoTotal: whole}), {descuentoTotal: 0}),
  })
  const known = world.storeOrders.get(order.pedidoId)
  if (known) {
    const isSame =
      known.userId === user.id && known.pesos === order.ventaData.monto && known.card.id === order.pagoData.idFormaPago
    return isSame ? done({pedidoId: known.id}) : declined('Este pedido ya existe.', '409')
  }

  const site = storeAt(order.ubicacionId)
  if (!site) return declined('No encontramos esta tienda.')
  const complaint = complaintAbout(order.ventaData, order.promocionesData.descuentoTotal)
  if (complaint) return declined(complaint, '409')

  const {monto} = order.ventaData
  const pesos = monto - order.promocionesData.descuentoTotal
  const skus = order.ventaData.items.flatMap(({id}) => goods.get(id)?.sku ?? [])
  const sale = {id: order.pedidoId, company: 'TINDRA', pesos, coupon: order.fidelidadData.cupones, skus}
  const coupon = couponOfSale(user, sale, world.clock.now())
  if (sale.coupon && !coupon) return declined('Tu cupón ya no está disponible.', '409')
  const due = pesos - (coupon?.discount ?? 0)
  const {idFormaPago, dataBilletera} = order.pagoData
  const payment = {
    service: 'store' as const,
    id: order.pedidoId,
    kind: 'Compra en Tindra',
    pesos: due,
    seller: `store:${site.store.code}`,
  }
  const method = paymentFormOf(user, idFormaPago)
  const isFree = method && !due
  const refusal = isFree ? undefined : takePayment(call, idFormaPago, payment, dataBilletera)
  const created: Order = {
    id: order.pedidoId,
    number: `T-${String(101 + world.storeOrders.size)}`,
    userId: user.id,
    site,
    items: order.ventaData.items,
    pesos: monto,
    due,
    discount: monto - due,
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
  world.storeOrders.set(created.id, created)
  if (!refusal) world.clock.after(bankSeconds, () => recordOrder(call, created))
  return done({pedidoId: created.id})
}

/** What the app says that things cost is not believed. */
function complaintAbout({monto, items: ordered}: {monto: number; items: OrderedItem[]}, claimed: number) {
  if (!ordered.length || ordered.some(({cantidad}) => cantidad < 1)) return 'Tu pedido está vacío.'
  const gone = ordered.find(({id}) => id === soldOut)
  if (gone) return `Se agotó: ${gone.nombre}. Quítalo de tu carro para continuar.`
  const unfinished = ordered.find(item => !isFinished(item))
  if (unfinished) return `Falta elegir opciones de ${unfinished.nombre}.`
  const prices = ordered.map(priceOf)
  const total = prices.reduce<number>((sum, price, index) => sum + (price ?? NaN) * ordered[index]!.cantidad, 0)
  const lines = ordered.flatMap(({id, cantidad: units}) => {
    const product = goods.get(id)
    return product ? {sku: product.sku, units, price: product.price} : []
  })
  const isComplete = lines.length === ordered.length
  const isRight =
    isComplete && total === monto && claimed >= 0 && claimed <= totalOf(applyPromotions(lines, discounts).applied)
  return isRight ? undefined : 'Los precios de la tienda cambiaron. Vuelve a entrar para verlos.'
}

const goods = new Map([...items, ...shelf].map(product => [product.code, product]))
const known = new Map(
  [...items, ...shelf, ...Object.keys(optionLists).flatMap(optionsOf)].map(({code, price}) => [code, price]),
)

function choicesOf({listaVariantes, listasModificadores}: OrderedItem): string[] {
  const lists = [...listasModificadores, ...listaVariantes.flatMap(chosen => chosen.listasModificadores)]
  return [...lists.flatMap(({modificadores}) => modificadores), ...listaVariantes].map(({id}) => id)
}

/** Some things can't be made before everything about them is chosen. */
function isFinished(item: OrderedItem): boolean {
  const chosen = choicesOf(item)
  const isChosen = (list: string): boolean => {
    const {least, most} = optionLists[list]!
    const options = optionsOf(list).filter(({code}) => chosen.includes(code))
    return options.length >= least && options.length <= most && options.every(({lists}) => lists.every(isChosen))
  }
  return (items.find(({code}) => code === item.id)?.lists ?? []).every(isChosen)
}

function priceOf(item: OrderedItem): number | undefined {
  const codes = [item.id, ...choicesOf(item)]
  return codes.reduce<number>((sum, code) => sum + (known.get(code) ?? NaN), 0)
}

/** From the bank's word on it stands in the history, and the counter tells how far it is. */
function recordOrder({world, user}: UserCall, order: Order) {
  const {id, site, items: ordered, at, card, points, coupons, number, isPrepared} = order
  user.purchases.unshift({
    codigoTx: id,
    codigoEmpresa: 'TINDRA',
    tipoOrigen: 'SCANGO',
    place: site.store.name,
    at,
    lines: ordered.map(item => ({
      code: goods.get(item.id)!.sku,
      name: item.nombre,
      group: item.categoriaNombre,
      unit: 'UN',
      quantity: item.cantidad,
      price: priceOf(item) ?? 0,
    })),
    card,
    points,
    coupons,
  })
  if (!isPrepared) return
  const told = `pedido-${id}`
  const url = appLink(`/tienda/estado_pedido?pedidoId=${id}`)
  const tell = (title: string, body: string) => {
    withdraw(user, told)
    const message = {
      id: told,
      place: 'estado' as const,
      title,
      text: body,
      url,
      isRead: false,
      sentAt: world.clock.now(),
    }
    user.inbox.unshift(message)
  }
  tell(`Pedido ${number}`, steps[0]!.message)
  for (const {key, after, message} of steps.slice(1)) {
    world.clock.after(after, () => (key === 'ENTREGADO' ? withdraw(user, told) : tell(`Pedido ${number}`, message)))
  }
}

const withdraw = (user: User, id: string) => void (user.inbox = user.inbox.filter(message => message.id !== id))

export function tellOrder({world, user, read, now}: UserCall) {
  const order = world.storeOrders.get(read({pedidoId: text}).pedidoId)
  if (!order || order.userId !== user.id) return declined('No encontramos este pedido.')
  const seconds = (now() - order.at) / 1000
  if (seconds < bankSeconds) {
    const userMessage = seconds < 0.7 ? 'Validando tu medio de pago...' : 'Confirmando tu compra...'
    return done({estado: 'EN_CURSO', pedido: {userMessage}})
  }
  if (order.refusal) return done({estado: 'TERMINADO_NOK', pedido: {userMessage: order.refusal}})
  return done({estado: 'TERMINADO_OK', pedido: wireOrder(order, user, seconds)})
}

function wireOrder(order: Order, user: User, seconds: number) {
  const {id, number, site, items: ordered, pesos, due, discount, at, card, points, coupons, isPrepared} = order
  const passed = isPrepared ? steps.filter(({after}) => after + bankSeconds <= seconds) : steps
  const current = passed.at(-1) ?? steps[0]!
  const location = locationOf(site)
  const authorisation = String(at).slice(-6)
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
