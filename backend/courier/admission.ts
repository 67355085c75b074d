/*
 * Plays the part of a self-service mailbox: it looks up scanned codes, takes parcels in and
 * reports which were taken. Lookup and admission share the set of admitted parcels, so a number
 * that was taken is refused from then on. `admit` stores its result under a transaction id, and
 * `getAdmission` reads it back, so it must come second. The seed creates both collections before
 * either is used.
 */
import {list, record, text, whole} from '@/values/records'
import {accepted} from '../server/answers'
import type {Answer, Feature, UserCall} from '../server/feature'
import {findPoint, isSelfService} from './points'
import {bags, bagSizeOf} from './quotes'

declare module '../server/world' {
  interface World {
    /** The numbers of all parcels in mailboxes. */
    admittedParcels: Set<string>
    /** Admissions by transaction id. */
    admissions: Map<string, {admitted: string[]; refused: string[]}>
  }
}

/**
 * Parcels that were paid elsewhere have "61" and seven or eight digits. The last one determines the number of packages.
 */
const isIssued = (number: string) => /^61\d{7,8}$/.test(number)
/**
 * The remainder gives one to three packages: 610000002 ends in 2, so it has 2 % 3 + 1 = 3, and a
 * final 0 or 3 gives 1.
 */
const packagesOf = (number: string) => (Number(number.at(-1)) % 3) + 1
const isInTrouble = (number: string) => number.endsWith('00')
/** Returns whether a parcel with a valid number is refused. */
const isTooLate = (number: string) => number.endsWith('9')

export const admission = {
  channels: {'telefono/personas/oneinput': {envios_ordenconsulta_get: getOrder}},
  seed(world) {
    world.admittedParcels = new Set()
    world.admissions = new Map()
  },
} satisfies Feature

const told = (exitCode: string, data: object): Answer => ({...accepted(data), exitCode})
const refusal = (exitCode: string, message: string, message_description: string) =>
  told(exitCode, {response_code: 1, message, message_description})

/** Finds the bag or parcel of a scanned code. */
function getOrder({world, read}: UserCall): Answer {
  const {orderId} = read({orderId: text})
  const size = bagSizeOf(orderId)
  // This comes first because an admitted parcel may also be a sent one, which the next check would
  // accept again.
  if (world.admittedParcels.has(orderId)) {
    return refusal('U410', 'Esta OS ya fue admitida', 'Puedes hacer seguimiento de tu envío ingresando su número.')
  }
  // Sent parcels precede the bags, since a paid bag keeps its bag number and would otherwise be
  // answered as an empty one.
  if (world.sentParcels.has(orderId)) return told('S020', {orderId, shipmentSize: 1})
  if (size) return told('S010', {orderId, size, sizeLabel: bags[size].label})
  if (!isIssued(orderId)) {
    return refusal('U404', 'No encontramos esta OS', 'Revisa el número impreso en la etiqueta e inténtalo nuevamente.')
  }
  if (isInTrouble(orderId)) {
    return refusal('U414', 'Tu OS tiene un problema', 'Escríbenos por WhatsApp para ayudarte a solucionarlo.')
  }
  return told('S020', {orderId, shipmentSize: packagesOf(orderId)})
}

export function admit({world, read, now}: UserCall, id: string): void {
  const {envios} = read({envios: list(record({orderId: text, shipmentSize: whole, nimboId: text, email: text}))})
  const numbers = envios.map(({orderId}) => orderId)
  // One unknown or attended point is enough to refuse all parcels of the request.
  const isHere = envios.every(({nimboId}) => {
    const point = findPoint(nimboId)
    return !!point && isSelfService(point)
  })
  const isTaken = (number: string) =>
    isHere &&
    !world.admittedParcels.has(number) &&
    (world.sentParcels.has(number) || (isIssued(number) && !isTooLate(number)))
  // Settled before the loop adds numbers to admittedParcels, because isTaken refuses whatever is
  // in that set.
  const admitted = numbers.filter(isTaken)
  world.admissions.set(id, {admitted, refused: numbers.filter(number => !admitted.includes(number))})
  for (const number of admitted) {
    world.admittedParcels.add(number)
    // A parcel paid in the app already has a shipment, which must keep its own sender and dates.
    // Only parcels paid elsewhere get this made-up one.
    if (world.shipments.has(number)) continue
    const way = {commune: 'Ñuñoa', region: 'Metropolitana', paymentType: 'PREPAGO', begunAt: now()}
    world.shipments.set(number, {number, sender: 'Tienda Bosque', kind: 'Nacional', ...way})
  }
}

export function getAdmission({world}: UserCall, id: string): Answer {
  const {admitted, refused} = world.admissions.get(id)!
  return told('S200', {os_admitidas: admitted, os_no_admitidas: refused})
}
