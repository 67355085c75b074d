/*
 * Simulates fuel pumps, from the scan of a code to the recorded purchase. At an attended pump a
 * scan starts timed fills that are sent to its followers, and the full tank opens a sale for
 * payment. At a self-service pump a scan opens a sale at once, and its payment starts a timed
 * refuelling that may end with change. Both ways end in `leave`, which gives the pump a new sale
 * id. Timers and callbacks keep the id they began with and compare it with the pump's, so that
 * late ones don't touch the next sale.
 */
import {randomBytes} from 'node:crypto'
import {pushToUser} from '../platform/push'
import type {Connection} from '../server/connections'
import {dateTime} from '../server/dates'
import {appLink} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {offerGift} from './gift'
import {recordFuelPurchase} from './purchase'
import {offerSale, type Payment} from './sales'
import {fuels, pumps, type Fuel, type Station} from './stations'

/** A pump and its current sale. */
export interface Pump {
  code: string
  station: Station
  number: number
  about: string
  /**
   * `attended` is paid after the filling. The other two are prepaid: `adjustable` delivers 80 % of
   * the amount and returns the rest, `exact` delivers all of it.
   */
  kind: 'attended' | 'adjustable' | 'exact'
  /**
   * `refuses once` clears itself at the next scan, and `loses the line` turns into `refuses once`
   * when the connection is cut.
   */
  trouble?: 'busy' | 'refuses' | 'refuses once' | 'silent' | 'loses the line'
  hasGift: boolean
  state: 'DISPONIBLE' | 'CARGANDO' | 'VENTA_PENDIENTE_DE_PAGO' | 'AUTORIZADO'
  /**
   * Id of the current sale. It changes whenever the pump is freed or a prepaid sale is offered.
   */
  sale: string
  /** The customer who scanned it last; only for self-service pumps. */
  customerId?: string
  /** Ids of the enrolments so far. */
  visits: Set<string>
  /** Pesos that were paid in advance. */
  paid?: number
  fuel: Fuel
  litres: number
  /** Litres that fit into the tank. */
  tank: number
  /**
   * Connections that receive each change; only attended pumps add them.
   */
  followers: Set<Connection>
}

declare module '../server/world' {
  interface World {
    pumps: Pump[]
  }
}

const stateTexts: Record<Pump['state'], string> = {
  DISPONIBLE: 'Surtidor disponible',
  CARGANDO: 'Cargando combustible',
  VENTA_PENDIENTE_DE_PAGO: 'Esperando tu pago',
  AUTORIZADO: 'Listo para cargar',
}

/**
 * The values before `...pump` are defaults that a pump's entry may replace; those after it always
 * win. A `busy` pump starts in `CARGANDO` with no fill scheduled, so scanning it doesn't make it
 * progress.
 */
export const placePumps = (): Pump[] =>
  pumps.map(pump => ({
    kind: 'attended',
    hasGift: false,
    ...pump,
    code: `1${pump.station.id}${String(pump.number).padStart(2, '0')}`,
    state: pump.trouble === 'busy' ? 'CARGANDO' : 'DISPONIBLE',
    sale: newSaleId(),
    fuel: fuels.gas95,
    litres: 0,
    tank: 14.5,
    followers: new Set(),
    visits: new Set(),
  }))

const newSaleId = () => `S${randomBytes(8).toString('hex')}`

const pesosOf = ({litres, fuel}: Pump) => Math.round(litres * fuel.price)

interface Enrolment {
  connection: Connection
  user: User
  code: string
  eventId: string
}

/** Handles the scan of a pump's code. Returns `undefined` for a pump that stays silent. */
export function enrolAtPump({connection, user, code, eventId}: Enrolment): object | undefined {
  // The pump is changed before the reply is built, so the reply already shows the new state and
  // sale.
  const world = connection.world()
  const pump = world.pumps.find(candidate => candidate.code === code)
  if (!pump) return {statusCode: '404', error: {userMessage: 'No encontramos este surtidor. Revisa el código.'}}
  if (pump.trouble === 'silent') return undefined
  if (pump.trouble === 'refuses' || pump.trouble === 'refuses once') {
    if (pump.trouble === 'refuses once') pump.trouble = undefined
    return {status: 'refused', statusCode: '500', error: {userMessage: 'Este surtidor está fuera de servicio.'}}
  }
  if (pump.kind === 'attended') follow(world, pump, connection)
  else if (pump.state === 'DISPONIBLE') welcome(world, pump, user, eventId)
  // Has to follow `welcome`, which may change `pump.sale`, the id under which the gift is kept.
  const estadoCupon = pump.hasGift && offerGift(pump.station, user, eventId, pump.sale)
  return {statusCode: '200', data: {estadoSurtidor: stateOf(world, pump), ...(estadoCupon && {estadoCupon})}}
}

/**
 * Describes the pump in the app's format. An amount paid in advance takes precedence over the
 * metered one, and only prepaid pumps list the fuels to choose from.
 */
function stateOf(world: World, pump: Pump) {
  const {station, fuel, state, litres} = pump
  const isPrepaid = pump.kind !== 'attended'
  return {
    tipoMensaje: 'eventoSurtidor',
    fechaTrx: dateTime(world.clock.now()),
    idCliente: pump.code,
    idSurtidor: pump.number,
    idProducto: fuel.id,
    descripcionProducto: `Gasolina ${fuel.name}`,
    idEstado: state,
    textoEstado: stateTexts[state],
    idTransaccion: pump.sale,
    monto: pump.paid ?? pesosOf(pump),
    precio: fuel.price,
    volumen: litres.toFixed(3),
    idEstacion: station.id,
    tipoOrigen: isPrepaid ? 'COMBUSTIBLE_AUTOSERVICIO' : 'COMBUSTIBLE_ASISTIDO',
    codigoEmpresa: 'ORVELCOMBUSTIBLE',
    productosDisponibles: isPrepaid ? Object.values(fuels).map(productOf) : [],
    tipoEstacion: station.hasShop ? 'TINDRA' : 'SITES',
    esAjustable: pump.kind === 'adjustable' ? 1 : 0,
  }
}

const productOf = ({id, name, price}: Fuel) => ({
  unidad: 'Lt',
  codigoGrupoProducto: '1',
  descripcionGrupoProducto: 'COMBUSTIBLE',
  precio: price,
  codigoProducto: String(id),
  descripcionProducto: name,
})

/* Attended pumps: an attendant fills the tank, the app shows the progress, and the customer pays afterwards. */

function follow(world: World, pump: Pump, connection: Connection) {
  pump.followers.add(connection)
  // Without this, frames would still go to closed connections.
  connection.socket.once('close', () => pump.followers.delete(connection))
  beginRefuelling(world, pump)
}

function beginRefuelling(world: World, pump: Pump) {
  // Further scans join the refuelling in progress instead of starting a second chain of fills.
  if (pump.state !== 'DISPONIBLE') return
  pump.state = 'CARGANDO'
  const {sale} = pump
  world.clock.after(2.5, () => fill(world, pump, sale))
}

function fill(world: World, pump: Pump, sale: string) {
  // Ends the chain of fills when the pump has passed to another sale.
  if (pump.sale !== sale) return
  pump.litres = Math.min(pump.tank, pump.litres + 1.45)
  // The litres go 1.45, 2.9, 4.35, so the line is cut at the third fill. The filling goes on
  // without followers; the next scan is refused and the one after it joins again.
  if (pump.trouble === 'loses the line' && pump.litres > 4) {
    pump.trouble = 'refuses once'
    for (const {socket} of pump.followers) socket.terminate()
  }
  if (pump.litres < pump.tank) world.clock.after(1, () => fill(world, pump, sale))
  else askForPayment(world, pump)
  // Comes after `askForPayment`, so that the last frame already asks for the payment.
  tell(world, pump)
}

function tell(world: World, pump: Pump) {
  for (const connection of pump.followers)
    connection.send({tipoMensaje: 'eventoSurtidor', data: {estadoSurtidor: stateOf(world, pump)}})
}

function askForPayment(world: World, pump: Pump) {
  pump.state = 'VENTA_PENDIENTE_DE_PAGO'
  // Copies the values of this sale, because `leave` resets the pump and the payment may finish
  // after that.
  const {sale, fuel, litres} = pump
  offerSale(world, {
    id: sale,
    company: 'ORVELCOMBUSTIBLE',
    origin: 'COMBUSTIBLE_ASISTIDO',
    seller: `station:${pump.station.id}`,
    sellerName: pump.station.name,
    price: () => pesosOf(pump),
    takesCash: ({paysAttendants}) => paysAttendants,
    litres: () => litres,
    onPaid(payment) {
      recordFuelPurchase(payment, {place: pump.station.name, fuel, litres, pesos: payment.pesos})
      leave(world, pump, sale)
    },
  })
  // After a quarter of an hour, a customer who has not paid with the app has paid the attendant.
  world.clock.after(15 * 60, () => leave(world, pump, sale))
}

export function serveNextAtPump(world: World, code: string): boolean {
  // Self-service pumps are left out, so their codes return `false`.
  const pump = world.pumps.find(candidate => candidate.code === code && candidate.kind === 'attended')
  if (!pump) return false
  leave(world, pump, pump.sale)
  tell(world, pump)
  // The next customer's tank starts to fill without a scan, and the followers of the previous sale
  // see it.
  world.clock.after(5, () => beginRefuelling(world, pump))
  return true
}

/**
 * Closes a sale and frees its pump. Payment, timeout and next customer may all call it for one
 * sale; later calls find another sale id and leave the pump alone.
 */
function leave(world: World, pump: Pump, sale: string) {
  world.openSales.delete(sale)
  if (pump.sale === sale) Object.assign(pump, {state: 'DISPONIBLE', sale: newSaleId(), litres: 0, paid: undefined})
}

/* Self-service pumps: the customer pays in the app first, and then fills the tank. */

/**
 * Assigns the pump to the customer who scans it. Scanning it again keeps their open sale, and an app that reconnects
 * with a known `visit` takes the pump from nobody.
 */
function welcome(world: World, pump: Pump, {id}: User, visit: string) {
  // A scan without a visit id never counts as a known visit.
  const isKnown = !!visit && pump.visits.has(visit)
  pump.visits.add(visit)
  if (isKnown || (pump.customerId === id && world.openSales.has(pump.sale))) return
  pump.customerId = id
  offerPrepaid(world, pump)
}

function offerPrepaid(world: World, pump: Pump) {
  // The previous offer isn't removed, but its `price` compares the ids and returns `undefined`
  // from now on.
  const sale = (pump.sale = newSaleId())
  const chosenFuel = (code: string | undefined) => Object.values(fuels).find(({id}) => String(id) === code)
  offerSale(world, {
    id: sale,
    company: 'ORVELCOMBUSTIBLE',
    origin: 'COMBUSTIBLE_AUTOSERVICIO',
    seller: `station:${pump.station.id}`,
    sellerName: pump.station.name,
    // Returns `undefined` if the pump isn't free for this sale, the fuel is unknown or the amount
    // lies outside 500 to 149,990 pesos, both limits included.
    price({pesos = 0, product}) {
      const isFree = pump.sale === sale && pump.state === 'DISPONIBLE'
      return isFree && chosenFuel(product) && pesos >= 500 && pesos <= 149_990 ? pesos : undefined
    },
    // An unknown fuel counts as infinitely dear, which gives 0 litres instead of an error.
    litres: ({pesos = 0, product}) => pesos / (chosenFuel(product)?.price ?? Infinity),
    onPaid(payment) {
      // Leaving `DISPONIBLE` keeps other customers from taking the pump until `leave` frees it 25
      // seconds later.
      Object.assign(pump, {state: 'AUTORIZADO', paid: payment.pesos})
      world.clock.after(8, () => (pump.state = 'CARGANDO'))
      world.clock.after(25, () => {
        // The `!` relies on `price`, which gives no price to an order without a known fuel.
        endPrepaid(world, pump, payment, chosenFuel(payment.order.product)!)
        leave(world, pump, sale)
      })
    },
  })
}

/** Payment methods without automatic refunds: the customer collects the change at the station. */
const collectsChange = new Set(['RedCompra', 'Prepago', 'CRUT'])

function endPrepaid(world: World, pump: Pump, payment: Payment, fuel: Fuel) {
  const {user, pesos, method} = payment
  // Rounds to hundreds: 12,500 pesos give 10,000, and 1,290 give 1,000.
  const taken = pump.kind === 'adjustable' ? Math.round((pesos * 0.8) / 100) * 100 : pesos
  // No more than `payment.due` goes back. If 2,500 pesos weren't taken but only 2,000 were due,
  // the change is 2,000.
  const back = Math.max(0, Math.min(pesos - taken, payment.due))
  const isCollected = collectsChange.has(method.descripcion_3)
  // Change collected at the station isn't refunded here as well; the customer gets only the code.
  if (back && !isCollected) payment.giveBack(back)
  const code = randomBytes(6).toString('hex').toUpperCase()
  const change = back
    ? {
        kind: isCollected ? (1 as const) : (2 as const),
        paid: payment.due,
        back,
        title: 'Tienes un vuelto por cobrar',
        text: isCollected
          ? 'Muestra tu código a un atendedor de la estación donde cargaste.'
          : 'Cargaste menos de lo que pagaste. La diferencia vuelve a tu medio de pago de manera automática.',
        id: `VUELTO-${code}`,
        code,
      }
    : undefined
  // Only the fuel that was taken earns points.
  const points = Math.floor((payment.points * taken) / pesos)
  // Replaces the payment's full points with the reduced number, without letting the balance fall
  // below 0.
  user.points = Math.max(0, user.points - payment.points + points)
  const refuelling = {place: pump.station.name, fuel, litres: taken / fuel.price, pesos: taken, change}
  // Records a copy of the payment with the reduced points and leaves the payment itself unchanged.
  recordFuelPurchase({...payment, points}, refuelling)
  pushToUser(world, user.id, {
    notification: {title: 'Tu carga terminó ⛽', body: 'Revisa tu comprobante de compra.'},
    data: {url: appLink(`/cashback_qemix?id=${payment.saleId}`)},
  })
}
