import {makeAutoObservable} from 'mobx'
import type {StreetAddress} from '@/platform/mapPlaces'
import type {Place} from '@/platform/position'
import {userDataState} from '@/session/appState'
import {perFlow} from '@/session/perFlow'
import {pesos} from '@/values/thousands'
import type {DestinationType} from '@/values/enumerations'
import {SelfAdmission} from '../admission/SelfAdmission'
import type {NimboPoint} from '../points/nimboPoint'
import type {NimboPointDetail, ScanLookupResult} from '../points/pointsApi'
import type {ShipmentCheckout} from './checkout/ShipmentCheckout'
import {amountIn, isContactValid, validateContentDescription, validateContentValue, type Contact} from './contactRules'
import type {Bag} from './quotesApi'

/** The destination that the user has confirmed on the map. */
export type Destination = {
  address: string
  streetNumber: string | undefined
  unit: string
  reference: string
  place: Place
  /** `undefined` for an address. */
  point?: Pick<NimboPoint, 'id' | 'name' | 'typeId' | 'typeName'>
}

/** Inserts the house number after the street, which may end in a number itself: "Pasaje 12 845, San Joaquín". */
function withStreetNumber(address: string, number: string): string {
  const [street, ...rest] = address.split(',')
  return [`${street} ${number}`.trim(), ...rest].join(',')
}

/** Returns "Dpto. 1202" for a flat that was typed as a number. Many users type "Depto 1202", as in the field's example. */
export const formatDeptoLine = (unit: string) => (/^\p{L}{2}/u.test(unit) || !unit ? unit : `Dpto. ${unit}`)

const noContact: Contact = {name: '', email: '', phone: ''}

/** Ignores a space at the start of a name. */
const edited = (contact: Contact, changes: Partial<Contact>): Contact => ({
  ...contact,
  ...changes,
  ...(changes.name === ' ' && {name: ''}),
})

const noAddress = {street: '', number: '', isNumberKnown: false, unit: '', reference: '', streetWithoutNumber: ''}

/** The parcel that the user is about to send. Going back keeps what was typed. */
export class ShipmentDraft {
  /** The mailbox where the parcel is handed in. */
  origin: ScanLookupResult | undefined = undefined
  /** Paid parcels that are handed in at the same mailbox. */
  readonly admission = new SelfAdmission()
  bag: Bag | undefined = undefined
  sender = noContact
  delivery: DestinationType = 'address'
  address = noAddress
  /** The place near which the user looks for a point. */
  landmark = ''
  /** The places of the address and of the landmark. */
  places: Partial<Record<DestinationType, Place>> = {}
  destination: Destination | undefined = undefined
  receiver = noContact
  content = {description: '', value: ''}
  consents = {noDangerousGoods: false, privacy: false, terms: false}
  /** Each opening of the checkout creates a new one. */
  checkout: ShipmentCheckout | undefined = undefined

  constructor() {
    makeAutoObservable(this, {admission: false}, {autoBind: true})
  }

  startAt(origin: ScanLookupResult) {
    this.origin = origin
  }

  takeBag(bag: Bag) {
    this.bag = bag
    this.resetSenderFromProfile()
  }

  resetSenderFromProfile() {
    const {nombre, apellido, mail} = userDataState.current.usuario
    this.sender = {name: `${nombre} ${apellido}`.trim(), email: mail, phone: userDataState.phone ?? ''}
  }

  editSender(changes: Partial<Contact>) {
    this.sender = edited(this.sender, changes)
  }

  chooseDelivery(delivery: DestinationType) {
    this.delivery = delivery
  }

  /** Sets an address that was found by its name. */
  setAddress({street, number, commune, latitude, longitude}: Place & StreetAddress) {
    const name = [street, number].filter(Boolean).join(' ')
    const written = (way: string) => street && [way, commune].filter(Boolean).join(', ')
    // Choosing the same street again, for example with its number, keeps the other fields.
    const before = this.address.streetWithoutNumber === written(street) ? this.address : noAddress
    this.address = {
      ...before,
      street: written(name),
      number: number || (before.isNumberKnown ? '' : before.number),
      isNumberKnown: !!number,
      streetWithoutNumber: written(street),
    }
    this.moveAddress({latitude, longitude})
  }

  editAddress(changes: Partial<ShipmentDraft['address']>) {
    this.address = {...this.address, ...changes}
  }

  moveAddress(address: Place) {
    this.places = {...this.places, address}
  }

  setLandmark(name: string, {latitude, longitude}: Place) {
    this.landmark = name
    this.places = {...this.places, nimboPoint: {latitude, longitude}}
  }

  /** The place of the address or of the landmark, whichever is chosen. */
  get place(): Place | undefined {
    return this.places[this.delivery]
  }

  get hasDestinationText() {
    const {street, number} = this.address
    return this.delivery === 'address' ? !!street && !!number : !!this.landmark
  }

  /** The address with its house number. */
  get fullAddress() {
    const {street, number, isNumberKnown} = this.address
    return isNumberKnown ? street : withStreetNumber(street, number)
  }

  confirmAddress() {
    const {number: streetNumber, unit, reference} = this.address
    this.destination = {address: this.fullAddress, streetNumber, unit, reference, place: this.places.address!}
  }

  /** Sets a point as the destination. `known`, from the catalogue, fills in what its details leave out. */
  confirmPoint(known: NimboPoint, detail: NimboPointDetail) {
    const {idNimbo: id, nombreNimbo: name = known.name, tipoPunto: typeName = known.typeName, direccion} = detail
    this.destination = {
      address: direccion.fulldireccion ?? known.address,
      streetNumber: direccion.numero,
      unit: '',
      reference: '',
      place: {latitude: direccion.latitud, longitude: direccion.longitud},
      point: {id, name, typeId: detail.tipoPuntoCode ?? known.typeId, typeName},
    }
  }

  editReceiver(changes: Partial<Contact>) {
    this.receiver = edited(this.receiver, changes)
  }

  describeContent(description: string) {
    this.content = {...this.content, description: description === ' ' ? '' : description}
  }

  setContentValue(typed: string) {
    this.content = {...this.content, value: /\d/.test(typed) ? pesos(amountIn(typed)) : ''}
  }

  consent(to: keyof ShipmentDraft['consents']) {
    this.consents = {...this.consents, [to]: !this.consents[to]}
  }

  setCheckout(checkout: ShipmentCheckout) {
    this.checkout = checkout
  }

  get isSenderValid() {
    return isContactValid(this.sender)
  }

  get isReceiverValid() {
    return isContactValid(this.receiver)
  }

  get isContentValid() {
    const {description, value} = this.content
    const isDescribed = !validateContentDescription(description) && !validateContentValue(value)
    return isDescribed && Object.values(this.consents).every(Boolean)
  }
}

export const shipmentDraft = perFlow(() => new ShipmentDraft())
