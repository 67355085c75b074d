/*
 * Connects the transit card operations to their channel and handles the cards themselves: showing,
 * adding, renaming and removing them and paging through their top-ups. Cards live in
 * `user.transit`, which the top-up code and the promotion share. Handlers find a card by its
 * number among those of the calling user, so another user's card counts as unknown.
 */
import {flag, text, whole} from '@/values/records'
import {accepted, Reply, result} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {automaticTopUps, changeAutomatic} from './automatic'
import {aliasOf, describe, describeTopUp, findCard, isCardNumber, type TransitCard} from './cards'
import {declined} from './declined'
import {promotionsOf, terms} from './promotion'
import {cardsOfAna} from './seed'
import {startTopUp, getTopUp, type PendingTopUp} from './topUps'
import {totemsPage} from './totemsPage'

declare module '../server/users' {
  interface User {
    transit: {
      cards: TransitCard[]
      /** Single top-ups, by transaction id. */
      topUps: Map<string, PendingTopUp>
      /** How often the promotion may still be shown. */
      promotionsLeft: number
      /** The last month in which a top-up earned points, for example "2026-03". */
      rewardedMonth?: string
    }
  }
}

const transitCard: Feature = {
  open: {'GET resources zez/donde-puedo-cargar.php': () => new Reply('text/html; charset=utf-8', totemsPage)},
  channels: {
    'telefono/personas/bipinput': {
      usuarios_consultar_get: getHome,
      transacciones_consultar_get: listTopUps,
      tarjetas_crear_post: addCard,
      tarjetas_modificar_post: renameCard,
      tarjetas_eliminar_post: removeCard,
      tarjetas_altmodificar_post: changeAutomatic,
      rarecarga_crear_post: startTopUp,
      rarecarga_consultar_get: getTopUp,
    },
  },
  // Runs for each user, so that no two share an array or a map.
  newUser: () => ({transit: {cards: [], topUps: new Map(), promotionsLeft: 1}}),
  // The example top-ups are dated back from the world's clock. `void` drops the number that `push`
  // returns.
  seed: ({people: {ana}, clock}) => void ana.transit.cards.push(...cardsOfAna(clock.now())),
}

/**
 * Two features, because each has a `seed` of its own.
 */
export default [transitCard, automaticTopUps]

function getHome({user, now}: UserCall) {
  // Read before the decrement below, so a new user's first visit reports 1 remaining showing and
  // later ones 0.
  const {cards, promotionsLeft} = user.transit
  if (promotionsLeft > 0) user.transit.promotionsLeft--
  return result({
    tarjetas: cards.map(card => describe(user, card)),
    promociones: promotionsOf(promotionsLeft, now()),
    tyc: terms,
    status_zez: {activoZez: true, tituloError: '', descripcionError: ''},
  })
}

const perPage = 10

/** Returns the next page of top-ups: those before the oldest one that the app has. */
function listTopUps(call: UserCall) {
  const {tarjetaId, transaccionFechaUtc: before} = call.read({tarjetaId: text, transaccionFechaUtc: whole})
  // An unknown card gives an empty page and not a refusal.
  const topUps = findCard(call.user, tarjetaId)?.topUps ?? []
  // Relies on `topUps` being newest first. The strict comparison leaves out the top-up that the
  // app already has. `describe` shows the first ten, so a card with 24 gets pages of ten and four
  // from here.
  const older = topUps.filter(({at}) => Math.floor(at / 1000) < before).slice(0, perPage)
  return result({transacciones: older.map(describeTopUp)})
}

function addCard({user, read}: UserCall) {
  const {tarjetaId, alias, guardarTarjeta} = read({tarjetaId: text, alias: text, guardarTarjeta: flag})
  if (!isCardNumber(tarjetaId))
    return declined('El número de tarjeta zez! no es válido. Revísalo e inténtalo de nuevo.')
  if (findCard(user, tarjetaId)) return declined('Ya tienes esta tarjeta zez! en tu cuenta.')
  // Without `guardarTarjeta`, the request only checks the number: it succeeds, but nothing is
  // stored.
  if (guardarTarjeta) user.transit.cards.push({number: tarjetaId, alias: aliasOf(alias), balance: 0, topUps: []})
  return result({})
}

function renameCard({user, read}: UserCall) {
  const {tarjetaId, alias} = read({tarjetaId: text, alias: text})
  const card = findCard(user, tarjetaId)
  if (!card) return declined('No encontramos esta tarjeta.')
  // Trimming serves the check alone. The stored alias keeps its spaces and is cut to 20
  // characters.
  if (!alias.trim()) return declined('El alias no puede estar vacío.')
  card.alias = aliasOf(alias)
  return accepted({status_code: '200'})
}

/**
 * Removing an unknown card succeeds too, so a repeated request does no harm. A nightly top-up ends
 * with its card, since the nightly run only visits the cards in this list.
 */
function removeCard({user, read}: UserCall) {
  const {tarjetaId} = read({tarjetaId: text})
  user.transit.cards = user.transit.cards.filter(({number}) => number !== tarjetaId)
  return accepted({status_code: '200'})
}
