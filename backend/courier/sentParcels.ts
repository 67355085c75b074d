/*
 * Describes the parcels sent with the app, creates the first ones and links them to the people
 * concerned. `world.sentParcels` is keyed by the same number as `world.shipments`, and code here
 * expects a shipment for each parcel. A receiver is known by phone number and gets a user id
 * either when the parcel is recorded or when that person registers, in `onTheWayTo`. Sender and
 * receiver ids, not the contact details in the order, decide who is concerned.
 */
import {list, or, record, text, type Read} from '@/values/records'
import type {User} from '../server/users'
import type {World} from '../server/world'
import type {Following} from './index'
import {bags, deliveryDate} from './quotes'
import {deliveredAt, isReceiver, type Receiver} from './shipments'

const readContact = record({name: text, phone: text, email: text, identifier: or(text, null)})
/**
 * A plain object of readers rather than a record, so that origin and destination can both spread
 * it and add their own fields.
 */
const readPlace = {street: text, streetNumber: text, geolocation: list(text), idNimbo: text}
export const readParcel = record({
  orderId: text,
  proveedor: text,
  ano_mes_dia_hora: text,
  emitter: readContact,
  receiver: readContact,
  origin: record({...readPlace, idEds: text, idTienda: text, tipoOrigen: text}),
  destination: record({
    ...readPlace,
    reference: text,
    deptoOrOffice: text,
    idNimboType: text,
    idNimboName: text,
  }),
  shipping: record({
    transactionIdNimbo: text,
    size: text,
    sizeLabel: text,
    amount: text,
    paymentMethod: text,
    coupon: text,
    service: text,
    sku: text,
    productDetail: text,
    productValue: text,
    paymentDate: text,
  }),
})

/** A parcel that was sent with the app. */
export interface SentParcel {
  /**
   * The order as `readParcel` returns it, with amounts and coordinates still as text; the numbers
   * to calculate with are the separate fields below.
   */
  order: Read<typeof readParcel>
  transactionId: string
  senderId: string
  receiver: Receiver
  pesos: number
  sentAt: number
  slaTime: string
  slaDate: string
  /** `undefined` when the receiver pays. Without digits it is the wallet. */
  card?: {brand: string; digits: string}
  points: number
}

declare module '../server/world' {
  interface World {
    /** Parcels that were sent with the app, by the number of their bag. */
    sentParcels: Map<string, SentParcel>
  }
}

/**
 * Needs `world.shipments` and `world.people` to be filled already, and discards any parcels that
 * were there.
 */
export function seedSentParcels(world: World) {
  world.sentParcels = new Map()
  const {ana, bruno} = world.people
  const send = (number: string, parcel: Partial<SentParcel>, order: object) => {
    const shipment = world.shipments.get(number)!
    const fixed = {transactionId: `envio-${number}`, senderId: ana.id, pesos: 5690, points: 0}
    // Both dates count from the start of the shipment, not from the present, so they fit its
    // history.
    const when = {sentAt: shipment.begunAt, slaTime: '3 a 5 días', slaDate: deliveryDate(shipment.begunAt, 5)}
    const described = seedOrder(number, order)
    const receiver = receiverOf(world, described)
    // `parcel` comes after the defaults, so it can replace them: the second parcel below costs
    // 3490 instead of 5690 and has another sender. The order comes last and is always the one
    // built here.
    world.sentParcels.set(number, {...fixed, ...when, receiver, ...parcel, order: described})
  }
  const contact = ({name, surname, phone, mail}: typeof ana) => ({
    name: `${name} ${surname}`,
    phone: String(phone),
    email: mail,
    identifier: null,
  })
  const toValdivia = {
    emitter: contact(ana),
    receiver: {name: 'Rosa Vidal', phone: '+56966666666', email: 'rosa.vidal@correo.cl', identifier: null},
  }
  send('408119655', {card: {brand: 'Visa', digits: '6623'}, points: 56}, toValdivia)
  const lana = {name: 'Casa Lana', phone: '56977777777', email: 'hola@casalana.cl', identifier: null}
  // Without `card`, the receiver pays. The contact named as emitter is a shop, yet the rights of
  // the sender belong to the user in `senderId`.
  send('4081200944', {senderId: bruno.id, pesos: 3490}, {emitter: lana, receiver: contact(ana)})
}

export function receiverOf({users}: World, {receiver}: SentParcel['order']): Receiver {
  // Phones are text in an order but numbers for users. A leading plus does no harm: "+56966666666"
  // becomes 56966666666. Spaces between the digits would give NaN, which equals no number.
  const phone = Number(receiver.phone)
  // Stays `undefined` while nobody has registered with this phone.
  return {phone, userId: users.withPhone(phone)?.id}
}

const seedOrder = (orderId: string, more: object): SentParcel['order'] => {
  const place = {streetNumber: '', geolocation: ['0', '0'], idNimbo: ''}
  // `more` replaces whole top-level fields and must bring `emitter` and `receiver`, which have no
  // defaults; the cast hides their absence from the type checker.
  return {
    orderId,
    proveedor: 'nimbo',
    ano_mes_dia_hora: '',
    origin: {...place, street: 'AVENIDA PROVIDENCIA 1200', idEds: '', idTienda: '', tipoOrigen: 'AUTOSERVICIO'},
    destination: {
      ...place,
      street: 'Los Aromos 455',
      reference: 'Portón verde',
      deptoOrOffice: '',
      idNimboType: '',
      idNimboName: '',
    },
    shipping: {
      transactionIdNimbo: `envio-${orderId}`,
      size: 'S',
      sizeLabel: bags.S.label,
      amount: '',
      paymentMethod: 'ONECLICK',
      coupon: '',
      service: 'Nimbo Express',
      sku: '',
      productDetail: 'Chaleco de lana',
      productValue: '25000',
      paymentDate: '',
    },
    ...more,
  } as SentParcel['order']
}

/** Returns whether a user may see names, phone numbers and addresses: only sender and receiver may. */
export const isConcerned = ({senderId, receiver}: SentParcel, user: User) =>
  senderId === user.id || isReceiver(receiver, user)

export const watch = (number: string, alias: string): Following => ({
  number,
  alias,
  notifications: {push: true, sms: false, email: false},
  isFavourite: false,
})
/**
 * Names the entry after the emitter, for example "Envío de Casa Lana", until the user chooses
 * another alias.
 */
export const watchFrom = ({orderId, emitter}: SentParcel['order']) => watch(orderId, `Envío de ${emitter.name}`)

/** Returns the parcels that are on their way to a new user, whose phone number the sender has entered. */
export function onTheWayTo(user: User, {sentParcels, shipments, clock}: World): Following[] {
  // The seed creates its users before `sentParcels`.
  const theirs = [...(sentParcels?.values() ?? [])].filter(({receiver}) => isReceiver(receiver, user))
  // Changes the stored parcels themselves, and does so before delivered ones are filtered out. The
  // new user is thus linked to past parcels as well, though these don't enter the list.
  for (const {receiver} of theirs) receiver.userId = user.id
  return theirs
    .filter(({order}) => !deliveredAt(shipments.get(order.orderId)!, clock.now(), user))
    .map(({order}) => watchFrom(order))
}
