import type {User} from '../server/users'

/** The receiver of a parcel. `phone` identifies them until `userId` is known, because a number can change its owner. */
export interface Receiver {
  phone: number
  userId?: string
}

export const isReceiver = ({phone, userId}: Receiver, viewer: Viewer) =>
  userId ? userId === viewer.id : phone === viewer.phone

/** A parcel on its way. Its steps follow from the time. */
export interface Shipment {
  number: string
  sender: string
  kind: string
  commune: string
  region: string
  /** "EPP" means that the receiver pays. */
  paymentType: string
  begunAt: number
  /** The point where the parcel is collected. Only its receiver gets the locker's code. */
  pickup?: {name: string; pin?: string; receiver: Receiver}
  /** The parcel could not be delivered because the receiver was not at home. */
  isMissed?: boolean
  /** The user who sends the parcel with the app. */
  senderId?: string
}

/** The user who queries a shipment. */
type Viewer = Pick<User, 'id' | 'phone'>

interface Step {
  name: string
  detail: string
  /** Hours after the order. */
  after: number
  isTrouble?: boolean
  /** The shipment ends with this step, which the list shows, too. */
  isOver?: boolean
}

const hour = 3_600_000
const lockerDays = 5
const waiting = 'Disponible para entrega'

/** Returns the steps, whose texts depend on the viewer. */
function stepsOf({pickup, isMissed, senderId}: Shipment, viewer: Viewer): Step[] {
  const way: Step[] = [
    {name: 'Orden recibida', detail: startFor(viewer, senderId), after: 0},
    {name: 'En centro de distribución', detail: 'Tu paquete llegó a nuestro centro de distribución.', after: 10},
    {name: 'En camino', detail: 'Tu paquete viaja hacia la comuna de destino.', after: 28},
  ]
  if (pickup) return [...way, ...collection(pickup, viewer)]
  way.push({name: 'En reparto', detail: 'Un repartidor lleva tu paquete.', after: 46})
  if (isMissed) {
    const detail = 'No encontramos a nadie en la dirección. Revisa cómo seguir aquí'
    way.push({name: 'No pudimos entregar tu paquete', detail, after: 50, isTrouble: true})
  }
  return [...way, {name: 'Entregado', detail: 'Tu paquete fue entregado.', after: isMissed ? 72 : 52}]
}

function startFor(viewer: Viewer, senderId?: string): string {
  if (!senderId) return 'El vendedor está preparando tu paquete.'
  return senderId === viewer.id
    ? 'Deposita tu envío en el buzón o entrégalo al atendedor.'
    : 'Quien te lo envía lo dejará en un punto Nimbo Express.'
}

function collection({name, pin, receiver}: NonNullable<Shipment['pickup']>, viewer: Viewer): Step[] {
  const wait = (yours: string): Step => {
    const detail = isReceiver(receiver, viewer) ? yours : `Espera en ${name} a quien lo recibe.`
    return {name: waiting, detail, after: 44}
  }
  if (!pin) {
    return [wait(`Retíralo en ${name}.`), {name: 'Entregado', detail: 'El paquete fue retirado.', after: 70}]
  }
  return [
    wait('Retíralo en el locker con tu código de retiro.'),
    {
      name: 'De vuelta a quien lo envió',
      detail: 'Nadie lo retiró a tiempo.',
      // The code is valid until the end of its last day.
      after: 44 + (lockerDays + 1) * 24,
      isTrouble: true,
      isOver: true,
    },
    {name: 'Entregado', detail: 'Retiraste tu paquete.', after: Infinity},
  ]
}

const momentFormat = new Intl.DateTimeFormat('es-CL', {
  timeZone: 'America/Santiago',
  day: '2-digit',
  month: 'short',
  year: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
})
const moment = (at: number) => momentFormat.format(at)

/** Returns when the shipment was delivered, or `undefined` while it is on its way. */
export function deliveredAt(shipment: Shipment, now: number, viewer: Viewer): number | undefined {
  const at = shipment.begunAt + stepsOf(shipment, viewer).at(-1)!.after * hour
  return at <= now ? at : undefined
}

/** Returns a shipment's record, without the keys that each user sets for it, such as the alias. */
export function describe(shipment: Shipment, now: number, viewer: Viewer) {
  const {begunAt, pickup} = shipment
  const steps = stepsOf(shipment, viewer)
  const arrival = (step: Step) => begunAt + step.after * hour
  const reached = steps.filter(step => arrival(step) <= now)
  const current = reached.at(-1)
  const isDelivered = reached.length === steps.length
  const pin = pickup && isReceiver(pickup.receiver, viewer) && current?.name === waiting ? pickup.pin : undefined
  const told = reached.toReversed()
  return {
    nro_os: shipment.number,
    proveedor: shipment.sender,
    tipo_envio: shipment.kind,
    payment_type: shipment.paymentType,
    destino: {comuna: shipment.commune, region: shipment.region},
    estados_base: steps.map(step => ({
      nombre: step.name,
      detail: step.detail,
      exception: step.isTrouble ? '1' : '0',
      tipo: step.isTrouble && !(step.isOver && reached.includes(step)) ? 'optional' : 'mandatory',
      state: step === current && !isDelivered ? 'current' : reached.includes(step) ? 'completed' : 'pending',
    })),
    macro_estados: told.map(({name}) => name),
    fechas_macro_estados: told.map(step => moment(arrival(step))),
    fecha_actualizacion: moment(arrival(current ?? steps[0]!)),
    pin_locker: pin ?? null,
    pin_locker_expiracion: pin ? moment(arrival(current!) + lockerDays * 24 * hour).split(',')[0] : null,
    mostrar_pago: shipment.paymentType === 'EPP' ? '1' : '0',
  }
}

export function seedShipments(now: number, receiver: Receiver): Shipment[] {
  const sent = (number: string, sender: string, hoursAgo: number, more: Partial<Shipment> = {}): Shipment => ({
    number,
    sender,
    kind: 'Nacional',
    paymentType: 'PREPAGO',
    begunAt: now - hoursAgo * hour,
    commune: 'Providencia',
    region: 'Metropolitana',
    ...more,
  })
  return [
    sent('4081200731', 'Tienda Bosque', 47, {pickup: {name: 'Locker Providencia', pin: '482905', receiver}}),
    sent('4081200944', 'Casa Lana', 30, {paymentType: 'EPP', commune: 'Ñuñoa'}),
    sent('4081199820', 'Mercado Azul', 51, {isMissed: true}),
    sent('408119655', 'Ana Soto', 100, {commune: 'Valdivia', region: 'Los Ríos'}),
    sent('4081188102', 'Librería Sur', 400),
    sent('4081201500', 'Zapatos Andes', 3, {commune: 'Concón', region: 'Valparaíso'}),
    sent('4081180011', 'Audio Norte', 420),
    sent('4081180012', 'Montaña Viva', 430),
    sent('4081180013', 'Té del Sur', 440, {commune: 'Temuco', region: 'La Araucanía'}),
    sent('4081180014', 'Taller Rueda', 450),
    sent('4081180015', 'Casa Lana', 460),
    sent('4081180016', 'Cuerda y Madera', 470),
    sent('1234567890', 'Tecno Norte', 12, {commune: 'Maipú'}),
  ]
}
