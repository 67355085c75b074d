/*
 * Keeps the prepaid cards of users in memory and answers the app's requests about them. All
 * functions work on the same objects in `user.cards`: the operations find a card there, check its
 * state and change it in place. Work of the issuer is played by timers on the world's clock, so a
 * request first leaves the card in a passing state and a callback finishes it later. The back
 * office route skips these steps and sets a state at once. `getCards` and `cardTexts` format the
 * same cards for the wallet's home.
 */
import {or, text, whole} from '@/values/records'
import {HttpError, refused, result} from '../server/answers'
import type {Answer, Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {converterPage, discountsPage} from './cardPages'

type CardKind = 'D' | 'F'
/**
 * ASIGNADA, BLOQUEANDO and ACTIVANDO are passing states that a timer ends. An owner can release
 * BLOQUEADA but not BLOQUEADA_DURO. Both CERRADA states count as closed, so `liveCard` skips them.
 */
type CardState =
  'ASIGNADA' | 'ACTIVA' | 'BLOQUEANDO' | 'BLOQUEADA' | 'ACTIVANDO' | 'BLOQUEADA_DURO' | 'CERRADA' | 'CERRADA_DURO'

/** A prepaid card, digital or physical. */
export interface Card {
  id: string
  kind: CardKind
  state: CardState
  number: string
  /** "2903": March of 2029. */
  expiry: string
  securityCode: string
  /** The characters below the QR code of a physical card. */
  code?: string
  /** Four digits, for payments at shops. */
  pin?: string
  /**
   * In milliseconds of the world's clock; `getCard` sends it as whole seconds.
   */
  changedAt: number
  /** Users can't undo a block of the back office. */
  changedBy: 'DRAVI' | 'BACKOFFICE'
  /**
   * Filled when the back office sets BLOQUEADA, and emptied by the other changes of state that go
   * through `changeState` or `changeFromOutside`.
   */
  message: string
  /** The card's face has a picture. */
  hasArtwork?: boolean
}

declare module '../server/users' {
  interface User {
    cards: Card[]
  }
}

/* Seconds that the issuer needs. */
const toPrepare = 5
const toChange = 2.5
const toSend = 180

export const cardTerms = {version: 1, url: link('/resources/terminos/tarjeta.html')}

export const cards: Feature = {
  open: {'POST local card': changeFromOutside},
  newUser: () => ({cards: []}),
  // The fixed ids and numbers come after the spread so that they replace the random ones. The
  // digital card works at once, while the physical one stays ASIGNADA for 180 seconds. The timer
  // must hold the same object that is in `ana.cards`, or the user's card would never get ready.
  seed(world) {
    const {ana} = world.people
    ana.cards.push({...newCard(world, 'D'), id: 'ana-digital', number: '5196080012344821', state: 'ACTIVA'})
    const plastic = {...newCard(world, 'F'), id: 'ana-fisica', number: '5196080098765310', code: 'a1b2c3d4e5f60718'}
    ana.cards.push(plastic)
    world.clock.after(toSend, () => getReady(plastic))
  },
}

export const cardOperations = {
  gateway_tarjetas_consultar: getCard,
  gateway_tarjetas_consultadatossensibles: getSecrets,
  gateway_tarjetas_modificar: changeState,
  gateway_tarjetas_asignar: assign,
  gateway_tarjetas_modificarpin: changePin,
}

const isClosed = ({state}: Card) => state === 'CERRADA' || state === 'CERRADA_DURO'
/**
 * Closed cards stay in the list but don't stop the user from getting a new one. `assign` and
 * `assignPlastic` look here before they create a card, which keeps users at one live card of a
 * kind.
 */
const liveCard = (user: User, kind: CardKind) => user.cards.find(card => card.kind === kind && !isClosed(card))

/** Returns whether the user has a card that can be used for purchases. */
export const hasActiveCard = (user: User) => user.cards.some(({state}) => state === 'ACTIVA')

/**
 * Shared by all worlds of the process and never reset, so two cards can't get the same id.
 */
let count = 0

/** Creates a card, which the issuer still has to prepare. */
function newCard({clock}: Pick<World, 'clock'>, kind: CardKind): Card {
  // Pads with zeros to keep the length: for 4 digits, a random 0.0042 gives 42 and then "0042".
  const digits = (length: number) => String(Math.floor(Math.random() * 10 ** length)).padStart(length, '0')
  // Cards run until September four years ahead: one made in 2025 gets "2909".
  const year = new Date(clock.now()).getFullYear() + 4
  return {
    id: `tarjeta-${++count}-${digits(4)}`,
    kind,
    state: 'ASIGNADA',
    number: `51960800${digits(8)}`,
    expiry: `${String(year).slice(2)}09`,
    securityCode: digits(3),
    changedAt: clock.now(),
    changedBy: 'DRAVI',
    message: '',
  }
}

/**
 * The check matters because the timer may fire late or twice: the back office may have blocked the
 * card meanwhile, or a repeated request may have started a second timer. A card that has left
 * ASIGNADA keeps its state.
 */
function getReady(card: Card) {
  if (card.state === 'ASIGNADA') card.state = 'ACTIVA'
}

/** Formats the cards of an account for the wallet's home. */
export const getCards = (user: User, cuentaId: string) =>
  user.cards.map(({id, kind, state, number, pin}) => ({
    cuentaId,
    tarjetaId: id,
    tarjetaDescripcion: descriptionOf(kind),
    tarjetaEstado: state,
    tarjetaEstadoOrvel: state,
    tarjetaTipo: kind,
    ultimos4Digitos: number.slice(-4),
    // The app asks for a PIN when this is 0, which is too early for a card that is not ready yet.
    pinActivo: pin || state === 'ASIGNADA' ? 1 : 0,
  }))

const descriptionOf = (kind: CardKind) => (kind === 'D' ? 'Tarjeta digital' : 'Tarjeta física')

/** The texts of the cards' tiles. */
export function cardTexts(user: User) {
  const digital = liveCard(user, 'D')
  const plastic = liveCard(user, 'F')
  // The cut prefix matches BLOQUEADA and BLOQUEADA_DURO but not BLOQUEANDO, so a card counts as
  // blocked only once the block is complete. A missing card gives undefined and drops out.
  const blocked = [digital, plastic].filter(card => card?.state.startsWith('BLOQUEAD'))
  return {
    cardHomeOrvelPay: {
      title: user.cards.length ? 'Tus tarjetas Orvel Pay' : 'Pide tu tarjeta Orvel Pay',
      subtitle: 'Compra en todo el mundo',
      lockEnvelopeText: blocked.length === 2 ? 'Bloqueadas' : blocked.length ? 'Una bloqueada' : '',
      greenTagText: 'Gratis',
    },
    cardHomeTarjetaDigital: digital
      ? {title: 'Tarjeta digital', subtitle: 'Actívala y compra en línea', buttonText: 'Ver tarjeta'}
      : {title: 'Tarjeta digital', subtitle: 'Gratis y al instante, para comprar en línea', buttonText: 'La quiero'},
    cardHomeTarjetaFisica: tileOfPlastic(plastic),
  }
}

function tileOfPlastic(card: Card | undefined) {
  const title = 'Tarjeta física'
  if (!card) return {title, subtitle: 'Para comprar en persona', buttonText: 'Conócela'}
  if (card.state === 'ASIGNADA') return {title, subtitle: 'Estamos preparando tu tarjeta', buttonText: ''}
  return {title, subtitle: 'Ya está lista para usarla', buttonText: 'Crear clave'}
}

/** Returns a card by its id, or without an id the introduction of that kind of card. */
function getCard({user, read}: UserCall): Answer {
  const {cuentaId, tarjetaId, tarjetaTipo} = read({
    cuentaId: text,
    tarjetaId: or(text, undefined),
    tarjetaTipo: or(text, undefined),
  })
  if (cuentaId !== user.accountNumber) return unknownCard
  // Any kind other than F, including none, gets the introduction of the digital card.
  if (!tarjetaId) return result(tarjetaTipo === 'F' ? {infoTarjetaFisica} : {infoTarjetaDigital})
  const card = ownCard(user, tarjetaId)
  if (!card) return unknownCard
  // These are the states in which the issuer is still busy. The answer carries no card data until
  // a timer has ended them.
  if (['ASIGNADA', 'BLOQUEANDO', 'ACTIVANDO'].includes(card.state)) return notYet
  return result({
    tarjetaId: card.id,
    cuentaId,
    tipoTarjeta: descriptionOf(card.kind),
    codigoTipoTarjeta: card.kind,
    nombreLegal: `${user.name} ${user.surname}`,
    ultimos4Digitos: card.number.slice(-4),
    tarjetaEstado: card.state,
    mensajeEstado: card.message,
    origenModificacionEstado: card.changedBy,
    fechaModificacionEstadoUtc: Math.floor(card.changedAt / 1000),
    tarjetasInfo: {
      urlDescuento: discountsPage,
      urlConversor: converterPage,
      digitalCardStyle: {
        activeBackgroundImage: !!card.hasArtwork,
        backgroundImageUrl: image('physical_card_home_texture'),
      },
    },
  })
}

/**
 * Used both for a card that doesn't exist and for one of somebody else, since `ownCard` searches
 * the user's own list only. The caller can't tell the two apart.
 */
const unknownCard = refused('No encontramos esta tarjeta.', '404')
/** The response while the issuer is working on a card. */
const notYet = refused('Estamos actualizando tu tarjeta. Vuelve en unos segundos.', '201')
const ownCard = (user: User, id: string) => user.cards.find(card => card.id === id)

function getSecrets({user, read}: UserCall) {
  const {tarjetaId} = read({tarjetaId: text, cuentaId: text})
  const card = ownCard(user, tarjetaId)
  if (!card) return unknownCard
  // Stricter than `getCard`: a blocked, closed or unfinished card is found but doesn't show its
  // number.
  if (card.state !== 'ACTIVA') return refused('Desbloquea tu tarjeta para ver sus datos.')
  const {number: pan, expiry: tarjetaFechaExpiracion, securityCode: tarjetaCvv} = card
  return result({pan, tarjetaFechaExpiracion, tarjetaCvv, temporizadorSegundos: 60})
}

/** Blocks or unblocks a card for its owner. */
function changeState({world, user, read}: UserCall) {
  const {tarjetaId, tarjetaEstado: wanted} = read({
    tarjetaId: text,
    cuentaId: text,
    tarjetaEstado: text,
    transaccionOrigen: text,
  })
  const card = ownCard(user, tarjetaId)
  if (!card) return unknownCard
  // A repeated request for a state already reached succeeds without starting another timer.
  if (card.state === wanted) return result({tarjetaId})
  // Only these two steps are open to owners. During BLOQUEANDO or ACTIVANDO neither holds, so a
  // second change is refused until the first is done.
  const isBlock = card.state === 'ACTIVA' && wanted === 'BLOQUEADA'
  const isRelease = card.state === 'BLOQUEADA' && wanted === 'ACTIVA'
  if (!isBlock && !isRelease) return refused('No pudimos cambiar el estado de tu tarjeta.')
  // Set before the answer, so that requests within the next 2.5 seconds already see the card as
  // busy.
  card.state = isBlock ? 'BLOQUEANDO' : 'ACTIVANDO'
  world.clock.after(toChange, () =>
    Object.assign(card, {
      state: wanted,
      changedAt: world.clock.now(),
      changedBy: 'DRAVI',
      message: '',
    } satisfies Partial<Card>),
  )
  return notYet
}

/** Idempotent: the app repeats the request when its response was lost. */
function assign(call: UserCall) {
  const {world, user, read} = call
  const {tipoTarjeta, cuentaId, versionTerminosCondiciones, QR} = read({
    tipoTarjeta: text,
    cuentaId: text,
    versionTerminosCondiciones: whole,
    QR: or(text, ''),
  })
  if (cuentaId !== user.accountNumber || !versionTerminosCondiciones) throw new HttpError(400)
  if (tipoTarjeta === 'F') return assignPlastic(world, user, QR.toLowerCase())
  // A live digital card is returned as it is, so a repeated request yields the same id and no
  // second card.
  const card = liveCard(user, 'D') ?? prepare(world, user, {...newCard(world, 'D'), hasArtwork: true})
  return result({tarjetaId: card.id})
}

/**
 * Also takes a card that is already in the list, when `assignPlastic` handles a repeated request.
 * The check keeps it from being added twice, and the extra timer does nothing once the card is
 * ready.
 */
function prepare({clock}: World, user: User, card: Card): Card {
  if (!user.cards.includes(card)) user.cards.push(card)
  clock.after(toPrepare, () => getReady(card))
  return card
}

const assigned = 7
const refusals: Record<number, string> = {
  1: 'EL CÓDIGO NO CORRESPONDE A UNA TARJETA DISPONIBLE',
  2: 'YA TIENES UNA TARJETA FÍSICA',
  3: 'LA TARJETA YA ESTÁ ASOCIADA A TU CUENTA',
}

/** Links a physical card. Each well-formed code belongs to a card from a store, unless it ends with 0000. */
function assignPlastic(world: World, user: User, code: string) {
  // A refusal travels as a normal result; the app learns of it from `codigoRespuesta`, where 7
  // stands for success.
  const refusal = (codigoRespuesta: number) => result({codigoRespuesta, usermessage: refusals[codigoRespuesta]})
  // Searches closed cards too, so a code stays bound to its user after the card is closed.
  const owner = world.users.all().find(({cards: theirs}) => theirs.some(card => card.code === code))
  if (!/^[\da-f]{16}$/.test(code) || code.endsWith('0000') || (owner && owner !== user)) return refusal(1)
  const card = liveCard(user, 'F')
  // From here on the code is free or the user's own. Another live physical card gives 2, and the
  // same card gives 3 once it has a PIN. Without a PIN the request counts as a repetition and gets
  // 7 with the same id.
  if (card && card.code !== code) return refusal(2)
  if (card?.pin) return refusal(3)
  const {id: tarjetaId} = prepare(world, user, card ?? {...newCard(world, 'F'), code})
  return result({codigoRespuesta: assigned, tarjetaId})
}

function changePin({user, read}: UserCall) {
  const {tarjetaId, pin} = read({tarjetaId: text, pin: text})
  const card = ownCard(user, tarjetaId)
  // Covers a missing card and a digital one, which has no PIN. The format is checked before the
  // state, so "432" gets 400 even while the card isn't ready.
  if (card?.kind !== 'F') return unknownCard
  if (!/^\d{4}$/.test(pin)) return refused('La clave debe tener 4 dígitos.', '400')
  if (card.state !== 'ACTIVA') return refused('Tu tarjeta no está activa.')
  card.pin = pin
  return result({tarjetaId})
}

/**
 * Leaves out BLOQUEANDO and ACTIVANDO: only the timer of `changeState` ends them, so a card put
 * there from outside would stay stuck.
 */
const cardStates: CardState[] = ['ASIGNADA', 'ACTIVA', 'BLOQUEADA', 'BLOQUEADA_DURO', 'CERRADA', 'CERRADA_DURO']

/** Changes a card as the back office would: {"phone": 56911111111, "kind": "D", "state": "BLOQUEADA_DURO"}. */
function changeFromOutside({world, read}: Call) {
  const {phone, kind, state, message} = read({
    phone: whole,
    kind: or(text, 'D'),
    state: text,
    message: or(text, 'Bloqueamos tu tarjeta porque vimos una compra inusual. Desbloquéala si fuiste tú.'),
  })
  const known = cardStates.find(candidate => candidate === state)
  const user = world.users.withPhone(phone)
  const ofKind = user?.cards.filter(candidate => candidate.kind === kind) ?? []
  // Prefers the live card. If all of that kind are closed, it takes the last one added, which
  // makes it possible to reopen it. A user without such a card, or an unknown phone number, leads
  // to 400.
  const card = ofKind.find(candidate => !isClosed(candidate)) ?? ofKind.at(-1)
  if (!known || !card) throw new HttpError(400)
  Object.assign(card, {
    state: known,
    message: known === 'BLOQUEADA' ? message : '',
    changedBy: 'BACKOFFICE',
    changedAt: world.clock.now(),
  } satisfies Partial<Card>)
  return {}
}

/**
 * Must stay above the two constants that follow, which call it while the module loads.
 */
const image = (name: string) => link(`/resources/orvel_pay/${name}.svg`)

const infoTarjetaDigital = {
  first_view_image: image('digital_card_onboarding_first'),
  second_view_image: image('digital_card_onboarding_second'),
  third_view_image: image('digital_card_onboarding_third'),
  success_view_image: image('digital_card_welcome'),
}

const infoTarjetaFisica = {
  image: image('physical_card_onboarding_price'),
  success_view_image: image('physical_card_welcome_banner'),
  uber_eats: true,
  uber_eats_image: image('physical_card_onboarding'),
}
