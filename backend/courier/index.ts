/*
 * Answers a user's requests to list, look up, follow and change shipments, and creates the data
 * behind them. A user's `following` list holds only a number and personal settings; the shipment
 * itself is found by that number in `world.shipments`. Both reading handlers build their answers
 * with `orderOf`, which joins the shipment, the user's settings and the parcel sent with the app,
 * if there is one. The two writing handlers touch nothing but the user's own list.
 */
import {flag, record, text} from '@/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {admission} from './admission'
import {getPoints} from './points'
import {isConcerned, onTheWayTo} from './sentParcels'
import {describe, seedShipments, type Shipment} from './shipments'
import {shipping} from './shipping'

/** A shipment that a user follows. */
export interface Following {
  number: string
  alias: string
  notifications: {push: boolean; sms: boolean; email: boolean}
  isFavourite: boolean
}

declare module '../server/users' {
  interface User {
    /** Latest first. */
    following: Following[]
  }
}
declare module '../server/world' {
  interface World {
    /** All shipments by their numbers. */
    shipments: Map<string, Shipment>
  }
}

const tracking = {
  channels: {
    'telefono/personas/oneinput': {
      tracking_obtenerordenes_get: getFollowed,
      tracking_obtenerorden_get: getShipment,
      tracking_inscribirorden_post: follow,
      tracking_actualizarorden_put: change,
      envios_mapanotificaciones_get: getPoints,
    },
  },
  newUser: (user, world) => ({following: onTheWayTo(user, world)}),
  // Must run after the whole module has loaded, because it reads `noNotifications`, a constant
  // that is declared further down.
  seed(world) {
    const {ana} = world.people
    const shipments = seedShipments(world.clock.now(), {phone: ana.phone, userId: ana.id})
    world.shipments = new Map(shipments.map(shipment => [shipment.number, shipment]))
    const names =
      'Polera nueva,Regalo mamá,Lámpara,Encomienda a Valdivia,Libros,Zapatillas,Audífonos,Mochila,Té,Repuestos'
    const aliases = [...names.split(','), 'Cojines', 'Guitarra']
    // Names and shipments are paired by position, so the twelve names need at least twelve seeded
    // shipments; with fewer, reading `number` would throw. The favourites are the first and the
    // fifth, "Polera nueva" and "Libros".
    ana.following = aliases.map((alias, index) => ({
      number: shipments[index]!.number,
      alias,
      notifications: {...noNotifications, push: true},
      isFavourite: index === 0 || index === 4,
    }))
  },
} satisfies Feature

export default [tracking, shipping, admission]

const noNotifications = {push: false, sms: false, email: false}
const unknownShipment = {statusCode: '404', userMessage: 'No existe un envío con ese número.'}
const readNotifications = record({sms: flag, email: flag, push: flag})

/**
 * The shipment needn't be followed. Its sender then stands in for the alias, notifications are
 * off, and `favorito` and `visible` are "0". The fields of `describe` are spread first, so the
 * ones listed after them win when names coincide.
 */
function orderOf({world, user, now}: UserCall, shipment: Shipment) {
  const following = user.following.find(({number}) => number === shipment.number)
  const sent = world.sentParcels.get(shipment.number)
  return {
    ...describe(shipment, now(), user),
    mostrar_comprobante: sent && isConcerned(sent, user) ? '1' : '0',
    alias: following?.alias ?? shipment.sender,
    notificaciones: following?.notifications ?? noNotifications,
    favorito: following?.isFavourite ? '1' : '0',
    visible: following && world.shipments.has(shipment.number) ? '1' : '0',
  }
}

function getFollowed(call: UserCall) {
  // Keeps the order of the user's list. A followed number without a shipment is dropped, because
  // flattening an empty array adds nothing.
  const shipments = call.user.following.flatMap(({number}) => call.world.shipments.get(number) ?? [])
  return accepted({ordenes: shipments.map(shipment => orderOf(call, shipment))})
}

function getShipment(call: UserCall) {
  // Looks among all shipments, so a user can open one before following it.
  const shipment = call.world.shipments.get(call.read({nroOs: text}).nroOs)
  return shipment ? accepted({ordenes: [orderOf(call, shipment)]}) : unknownShipment
}

function follow({world, user, read}: UserCall) {
  const {nroOs: number, alias, notificaciones} = read({nroOs: text, alias: text, notificaciones: readNotifications})
  if (!world.shipments.has(number)) return unknownShipment
  // Following a number again replaces its entry instead of adding a second one: it moves to the
  // front with the new alias and notifications, but stays a favourite if it was one.
  const others = user.following.filter(following => following.number !== number)
  const isFavourite = user.following.some(following => following.number === number && following.isFavourite)
  user.following = [{number, alias, notifications: notificaciones, isFavourite}, ...others]
  return accepted({})
}

function change({user, read}: UserCall) {
  const {nroOs, alias, notificaciones, visible, favorito} = read({
    nroOs: text,
    alias: text,
    notificaciones: readNotifications,
    visible: text,
    favorito: text,
  })
  const following = user.following.find(({number}) => number === nroOs)
  // The user may have deleted it on another phone.
  if (!following) return {statusCode: '404', userMessage: 'Ya no sigues este envío.'}
  // Changes the entry in place, so its position in the list stays the same.
  Object.assign(following, {alias, notifications: notificaciones, isFavourite: favorito === '1'})
  // A `visible` of "0" removes the entry after the update; any other value keeps it.
  if (visible === '0') user.following = user.following.filter(other => other !== following)
  return accepted({})
}
