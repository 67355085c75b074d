/*
 * Simulates store tills on the world's clock. A phone that enrols with a till's code becomes a
 * follower, and its enrolment starts a sale if the till is free. Timers then pass the goods one by
 * one, send the till's state to its followers after each step, and finally offer the sale for
 * payment. Payment, a time limit or the call for the next customer ends the sale and gives the
 * till a new sale id. Timers remember the id they started with, so those of an ended sale do
 * nothing.
 */
import {randomBytes} from 'node:crypto'
import {livePlaces, offerSale, recordPurchase, type Enrolment} from '../fuel'
import type {Connection} from '../server/connections'
import {dateTime} from '../server/dates'
import type {Feature} from '../server/feature'
import type {World} from '../server/world'
import {shelf} from './goods'
import {storeAt} from './stores'

/** A till of a store, with its present sale. */
interface Till {
  code: string
  about: string
  /**
   * "silent" leaves an enrolment without an answer or a follower. "loses the line" cuts the
   * followers' sockets at the second product, once.
   */
  trouble?: 'silent' | 'loses the line'
  goods: [name: string, units: number][]
  /**
   * Identifies the present sale and also guards it: a callback that holds another id belongs to an
   * ended sale and must not touch the till.
   */
  sale: string
  state: 'CAJA_DISPONIBLE' | 'VENTA_EN_CURSO' | 'VENTA_PENDIENTE_DE_PAGO'
  /** Number of products that the cashier has scanned. */
  passed: number
  followers: Set<Connection>
}

declare module '../server/world' {
  interface World {
    tills: Till[]
  }
}

const site = storeAt('60001')!

/** The codes of tills are a 3 and seven digits. */
const described: Pick<Till, 'code' | 'about' | 'goods' | 'trouble'>[] = [
  {
    code: '37001001',
    about: 'the cashier rings up four products and waits for the payment',
    goods: [
      ['Bebida cola lata 350 cc', 2],
      ['Papas fritas corte americano', 1],
      ['Chocolate de leche 90 g', 1],
      ['Agua sin gas 500 cc', 1],
    ],
  },
  {code: '37001002', about: 'one product', goods: [['Maní salado 160 g', 1]]},
  {
    code: '37001003',
    about: 'the same as the first, but the line breaks once',
    trouble: 'loses the line',
    goods: [
      ['Jugo néctar durazno 300 cc', 1],
      ['Ramitas queso 200 g', 2],
      ['Barra de cereal', 3],
    ],
  },
  {code: '37001009', about: 'never answers', trouble: 'silent', goods: []},
]

const newSaleId = () => `C${randomBytes(8).toString('hex')}`

// Importing this module is enough to register the tills, under the 3 that their codes start with.
livePlaces['3'] = {enrol: enrolAtTill, serveNext: serveNextAtTill}

export const tills: Feature = {
  open: {'GET local tills': ({world}) => world.tills.map(({code, about, state}) => ({code, about, state}))},
  seed(world) {
    // The copies are shallow, so `goods` is still the array in `described`. Code that changes a
    // till must replace that array and not edit it, or the change would outlast the next seed.
    world.tills = described.map(till => ({
      ...till,
      sale: newSaleId(),
      state: 'CAJA_DISPONIBLE',
      passed: 0,
      followers: new Set(),
    }))
  },
}

function enrolAtTill({connection, code}: Enrolment): object | undefined {
  const world = connection.world()
  const till = world.tills.find(candidate => candidate.code === code)
  if (!till) return {statusCode: '404', error: {userMessage: 'No encontramos esta caja. Revisa el código.'}}
  if (till.trouble === 'silent') return undefined
  till.followers.add(connection)
  // A closed connection leaves the set, so later messages skip it.
  connection.socket.once('close', () => till.followers.delete(connection))
  // Does nothing while a sale is under way, so a second phone joins the present sale instead of
  // restarting it.
  beginSale(world, till)
  // Before the first product there is no state to show. A phone that joins or returns later gets
  // the present state at once, without waiting for the next scan.
  return {statusCode: '200', data: till.passed ? {estadoCaja: stateOf(world, till)} : {}}
}

function beginSale(world: World, till: Till) {
  if (till.state !== 'CAJA_DISPONIBLE') return
  till.state = 'VENTA_EN_CURSO'
  const {sale} = till
  world.clock.after(1.5, () => ringUp(world, till, sale))
}

function serveNextAtTill(world: World, code: string): boolean {
  const till = world.tills.find(candidate => candidate.code === code)
  if (!till) return false
  // Frees the till whatever its state, which also stops the timers of the old sale. If a phone
  // enrols within the five seconds below, its sale goes on and the delayed `beginSale` has no
  // effect.
  leave(world, till, till.sale)
  // The next customer buys something else first.
  till.goods = till.goods.toReversed()
  world.clock.after(5, () => beginSale(world, till))
  return true
}

/**
 * Contains just the products passed so far, so the total grows with each scan. With `passed` at 2,
 * the first till shows two colas and one bag of chips.
 */
const linesOf = ({goods, passed}: Till) =>
  goods.slice(0, passed).map(([name, units]) => {
    // Names in `described` must match the shelf exactly, because a missing product would throw
    // here.
    const {sku, price} = shelf.find(product => product.name === name)!
    return {code: sku, name: name.toUpperCase(), group: 'PASILLO', unit: 'UN', quantity: units, price}
  })

const totalOf = (till: Till) => linesOf(till).reduce((sum, {quantity, price}) => sum + quantity * price, 0)

const stateTexts: Record<Till['state'], string> = {
  CAJA_DISPONIBLE: 'Caja disponible',
  VENTA_EN_CURSO: 'Registrando productos',
  VENTA_PENDIENTE_DE_PAGO: 'Esperando tu pago',
}

const stateOf = (world: World, till: Till) => ({
  tipoMensaje: 'eventoCaja',
  idCliente: '',
  idCaja: till.code,
  idTransaccion: till.sale,
  idEstado: till.state,
  tipoOrigen: 'TIENDA',
  codigoEmpresa: 'TINDRA',
  textoEstado: stateTexts[till.state],
  fechaTrx: dateTime(world.clock.now()),
  totalAPagar: totalOf(till),
  idEstacion: String(site.code),
  nombreAtendedor: 'Javiera',
  detalleVenta: linesOf(till).map(({code, name, group, unit, quantity, price}) => ({
    codigoProd: code,
    descriProd: name,
    codigoGruProd: '7',
    descriGruProd: group,
    unidad: unit,
    cantidad: quantity,
    precio: price,
    monto: quantity * price,
  })),
  tipoOperacionComercial: 'TIENDA',
})

/**
 * Passes one product and schedules the next step. Four products pass after 1.5, 2.7, 3.9 and 5.1
 * seconds, and the payment is asked for at 7.1.
 */
function ringUp(world: World, till: Till, sale: string) {
  if (till.sale !== sale) return
  till.passed++
  // The sale itself goes on while the followers are cut off. Clearing `trouble` first lets a phone
  // that enrols again follow it to the end.
  if (till.trouble === 'loses the line' && till.passed === 2) {
    till.trouble = undefined
    for (const {socket} of till.followers) socket.terminate()
  }
  tell(world, till)
  const isLast = till.passed === till.goods.length
  world.clock.after(isLast ? 2 : 1.2, () => (isLast ? askForPayment(world, till, sale) : ringUp(world, till, sale)))
}

function tell(world: World, till: Till) {
  const estadoCaja = stateOf(world, till)
  for (const connection of till.followers) connection.send({tipoMensaje: 'eventoCaja', data: {estadoCaja}})
}

function askForPayment(world: World, till: Till, sale: string) {
  if (till.sale !== sale) return
  till.state = 'VENTA_PENDIENTE_DE_PAGO'
  const lines = linesOf(till)
  const total = totalOf(till)
  offerSale(world, {
    id: sale,
    company: 'TINDRA',
    origin: 'TIENDA',
    seller: `store:${site.store.code}`,
    sellerName: site.store.name,
    // The total is fixed when the sale is offered, so the price stays the same even after the till
    // has moved on.
    price: () => total,
    takesCash: () => true,
    onPaid(payment) {
      // `lines` was built before `leave` sets `passed` back to 0, so the purchase keeps its
      // products.
      recordPurchase(payment, {place: site.store.name, lines})
      leave(world, till, sale)
    },
  })
  tell(world, till)
  // After ten minutes, a customer who has not paid with the app has paid the cashier.
  world.clock.after(10 * 60, () => leave(world, till, sale))
}

/**
 * May run twice for one sale: after a payment, the ten-minute timer still calls it, but finds a
 * new id on the till and leaves the next sale alone.
 */
function leave(world: World, till: Till, sale: string) {
  world.openSales.delete(sale)
  if (till.sale === sale) Object.assign(till, {sale: newSaleId(), state: 'CAJA_DISPONIBLE', passed: 0})
}
