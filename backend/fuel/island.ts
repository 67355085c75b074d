/*
 * Lets a customer pay for a sale that an attendant has entered on a terminal. Reading the
 * terminal's code opens the sale and offers it for payment; `pay` then starts the payment by the
 * sale's id, and `getState` reports on it until it ends. `islandSales` links each code to its open
 * sale, so a code has to be read before its sale can be paid.
 */
import {anything, list, text, whole} from '@/values/records'
import {refused, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {World} from '../server/world'
import {fuelLine, recordPurchase, type Line} from './purchase'
import {offerSale, startPayment} from './sales'
import {fuels, stations} from './stations'

/**
 * Prices are for one unit, and `amountOf` multiplies them by the quantity: the two bottles of
 * water cost 2,200 pesos.
 */
const coffee = {code: '2001', name: 'LATTE GRANDE', group: 'CAFE', unit: 'UN', quantity: 1, price: 2990}
const water = {code: '2250', name: 'AGUA SIN GAS 500 CC', group: 'BEBIDAS', unit: 'UN', quantity: 2, price: 1100}
const oil = {code: '3107', name: 'ACEITE 10W40 1 L', group: 'LUBRICANTES', unit: 'UN', quantity: 1, price: 11990}

/** Products of the attendant's sales, by the code on the terminal. */
const islandProducts: Record<string, {lines: Line[]; about: string}> = {
  '40000001': {lines: [coffee, fuelLine(fuels.gas93, 12.4), water], about: 'fuel, a coffee and two bottles of water'},
  '40000002': {lines: [oil], about: 'a bottle of oil'},
  '40000003': {lines: [fuelLine(fuels.diesel, 25)], about: 'diesel'},
}

/**
 * Adds the map of open sales to the world; `seed` creates it.
 */
declare module '../server/world' {
  interface World {
    /** Open sales by the code on the terminal. */
    islandSales: Map<string, {id: string; at: number}>
  }
}

export const island: Feature = {
  channels: {
    'telefono/personas/apporvelpagoinput': {
      motorpagoorvelapp_leeventa_get: readSale,
      motorpagoorvelapp_iniciapago_post: pay,
      motorpagoorvelapp_consultaapp_get: getState,
    },
  },
  // `void` discards the map, so that `seed` returns nothing.
  seed: world => void (world.islandSales = new Map()),
}

export const islandCodes = () => Object.entries(islandProducts).map(([code, {about}]) => ({code, about}))

/**
 * Rounds each line to whole pesos. `totalOf` adds the rounded amounts, so the total equals the sum
 * of the amounts shown to the customer.
 */
const amountOf = ({quantity, price}: Line) => Math.round(quantity * price)
const {providencia} = stations

function readSale({world, read}: UserCall) {
  const {qr} = read({qr: text})
  const lines = islandProducts[qr]?.lines
  // A code outside `islandProducts` is refused before any sale is opened.
  if (!lines) return refused('No encontramos esta venta.')
  const {id, at} = saleOf(world, qr, lines)
  return result({
    transaccion_id: id,
    transaccion_pos: id,
    monto_total: totalOf(lines),
    empresa_id: 'ORVELCOMBUSTIBLE',
    sucursal_id: String(providencia.id),
    direccion_sucursal: providencia.name,
    pos_id: '3',
    fecha_pos: dateTime(at),
    fidelidad: {NombreCliente: null},
    productos: lines.map(line => ({
      sku: line.code,
      grupo_sku: line.group === 'COMBUSTIBLE' ? '1' : '7',
      precio: line.price,
      cantidad: line.quantity,
      monto: amountOf(line),
      descripcion_sku: line.name,
      grupo_sku_descripcion: line.group === 'COMBUSTIBLE' ? line.name : line.group,
      unidad: line.unit,
      es_combustible: line.group === 'COMBUSTIBLE',
    })),
  })
}

const totalOf = (lines: Line[]) => lines.reduce((sum, line) => sum + amountOf(line), 0)

/** Returns the sale of a code. A minute after its payment the code stands for a new sale. */
function saleOf(world: World, code: string, lines: Line[]) {
  const known = world.islandSales.get(code)
  // Reading a code again returns the same id and time and doesn't offer the sale twice.
  if (known) return known
  const at = world.clock.now()
  // The opening time in base 36 tells apart the successive sales of one code.
  const sale = {id: `ISLA-${code}-${at.toString(36)}`, at}
  world.islandSales.set(code, sale)
  offerSale(world, {
    id: sale.id,
    company: 'ORVELCOMBUSTIBLE',
    origin: 'COMBUSTIBLE_VENTAISLA',
    seller: `station:${providencia.id}`,
    sellerName: providencia.name,
    // The price is fixed by the products, whatever the order says.
    price: () => totalOf(lines),
    // Takes the first line measured in litres. The bottle of oil is counted in units, so that sale
    // has no litres.
    litres: () => lines.find(({unit}) => unit === 'L')?.quantity,
    onPaid(payment) {
      recordPurchase(payment, {place: providencia.name, lines})
      // During this minute a scan still finds the paid sale. Afterwards the next scan opens a new
      // one.
      world.clock.after(60, () => world.islandSales.delete(code))
    },
  })
  return sale
}

function pay(call: UserCall) {
  const order = call.read({
    transaccion_id: text,
    tipo_forma_pago: text,
    forma_pago_id: text,
    cupones: list(text),
    propina: whole,
    huella_carbono: whole,
    data_billetera: anything,
  })
  // Only the first coupon of the list is used.
  const payment = startPayment(call, order.transaccion_id, {
    kind: order.tipo_forma_pago,
    method: order.forma_pago_id,
    coupon: order.cupones[0] ?? '',
    tip: order.propina,
    carbon: order.huella_carbono,
    wallet: order.data_billetera,
  })
  // `startPayment` returns a string when it refuses; that string becomes the message to the user.
  return typeof payment === 'string' ? refused(payment) : result({tiempo_caducidad: 60})
}

function getState({world, user, read}: UserCall) {
  const {transaccion_id} = read({transaccion_id: text})
  // The latest attempt counts, so a new try after a failure hides the old one. A payment by
  // another user is treated as not found.
  const payment = world.payments.findLast(({saleId, userId}) => saleId === transaccion_id && userId === user.id)
  if (!payment) return refused('No encontramos este pago.', '404')
  // Code 206 marks a payment that is still running, unlike the refusal below, which carries the
  // reason why it failed.
  if (payment.state === 'running') return refused('Procesando', '206')
  return payment.state === 'paid' ? result({estado_cierre: 'CERRADA_OK'}) : refused(payment.message)
}
