import {yearMonthDay} from '@/values/dates'
import {formatRut} from '@/values/rut'
import {optional, record, text, whole, type Fields, type Read, type Reader, type RecordOf} from '@/values/records'
import {userDataState} from '@/session/appState'
import {amountIn} from './contactRules'
import {coordinates, type ShipmentQuote} from './quotesApi'
import type {ShipmentDraft} from './ShipmentDraft'

/* The record of a parcel, as the app sends it and as the back end returns it. */

const orNowhere = (place: string[]) => (place.length ? place : ['0', '0'])

type Payment = {transactionId: string; method: string; isPaidByReceiver: boolean}

/** An order contains all text fields. The back end's own responses leave out the empty ones. */
export function buildShipmentOrder(draft: ShipmentDraft, quote: ShipmentQuote, payment: Payment) {
  const {bag, origin, destination, sender, receiver, content} = draft
  const {point, address, streetNumber = '', reference, unit, place} = destination!
  const {transactionId, method, isPaidByReceiver} = payment
  const {idNimbo, idEds = '', idTienda = '', street = '', streetNumber: originNumber = '', tipoOrigen = ''} = origin!
  return {
    orderId: bag!.orderId,
    proveedor: 'nimbo',
    ano_mes_dia_hora: '',
    emitter: {
      identifier: formatRut(userDataState.current.usuario.rut).replaceAll('.', ''),
      name: sender.name,
      phone: sender.phone,
      email: sender.email,
    },
    receiver: {name: receiver.name, phone: `+${receiver.phone}`, email: receiver.email},
    origin: {
      idNimbo,
      idEds,
      idTienda,
      street,
      streetNumber: originNumber,
      tipoOrigen,
      geolocation: orNowhere(origin!.geolocation),
    },
    destination: {
      street: address,
      streetNumber,
      reference,
      deptoOrOffice: unit,
      geolocation: coordinates(place),
      idNimbo: point?.id ?? '',
      idNimboType: point?.typeName ?? '',
      idNimboName: point?.name ?? '',
    },
    shipping: {
      transactionIdNimbo: isPaidByReceiver ? '' : transactionId,
      size: bag!.size,
      sizeLabel: bag!.sizeLabel ?? '',
      amount: String(quote.total),
      paymentMethod: method,
      coupon: quote.coupon,
      service: quote.service ?? '',
      sku: '',
      productDetail: content.description,
      productValue: String(amountIn(content.value)),
      paymentDate: isPaidByReceiver ? '' : yearMonthDay(new Date()),
    },
  }
}

/** Reads a part of the record that may be missing, because pages show a dash for unknown values. */
const optionalPart =
  <F extends Fields>(fields: F): Reader<RecordOf<F>> =>
  (value, at) =>
    record(fields)(value ?? {}, at)

const optionalText = optional(text)
const readContact = optionalPart({name: optionalText, phone: optionalText, email: optionalText})

export const readShipmentOrder = record({
  orderId: text,
  emitter: readContact,
  receiver: readContact,
  origin: optionalPart({street: optionalText, streetNumber: optionalText}),
  /** `idNimbo` is empty for a private address. */
  destination: optionalPart({
    street: optionalText,
    reference: optionalText,
    deptoOrOffice: optionalText,
    idNimbo: optionalText,
    idNimboType: optionalText,
  }),
  shipping: optionalPart({
    sizeLabel: optionalText,
    amount: optional(whole),
    paymentMethod: optionalText,
    productDetail: optionalText,
    productValue: optional(whole),
    slaTime: optionalText,
    slaDate: optionalText,
  }),
})

export type ShipmentOrder = Read<typeof readShipmentOrder>
