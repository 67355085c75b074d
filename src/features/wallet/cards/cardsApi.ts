import {resultOf, type Answer} from '@/network/operation'
import {map, or, text, whole, type Reader} from '@/values/records'
import {changeWallet, inWallet, leaveIfClosed} from '../changeWallet'
import {askGateway} from '../walletApi'
import type {WalletHomeInfo} from '../walletData'
import {
  defaultDigitalIntroduction,
  defaultPhysicalIntroduction,
  readCard,
  readCardSecrets,
  readDigitalIntroduction,
  readPhysicalIntroduction,
  type Card,
  type CardKind,
  type CardSecrets,
  type DigitalCardIntroduction,
  type PhysicalCardIntroduction,
} from './cardRecords'
import {onTheWayTo, type Wanted} from './cardStates'
import {findNewCard, showsCard} from './ownCards'

export type CardIds = {cuentaId: string; tarjetaId: string}

/** The issuer's response, without a card while the issuer is working on it. */
export type IssuedCard = {card?: Card; message: string}

const notYet = '201'

/** Loads a card from its issuer. Ids and kind come from the request when the response leaves them out. */
export function fetchCard(
  {tarjetaId, cuentaId, codigoTipoTarjeta = ''}: CardIds & Partial<Pick<Card, 'codigoTipoTarjeta'>>,
  options: {timeout?: number} = {},
): Promise<Answer<IssuedCard>> {
  const read = (data: unknown): Card => {
    const card = readCard(data)
    return {...card, tarjetaId, cuentaId, codigoTipoTarjeta: card.codigoTipoTarjeta || codigoTipoTarjeta}
  }
  return askGateway(
    'gateway_tarjetas_consultar',
    {tarjetaId, cuentaId},
    (data, {code, message}) => (code === notYet ? {message} : {card: read(data), message}),
    {accepts: code => code === notYet, ...options},
  )
}

export const fetchCardSecrets = async ({cuentaId, tarjetaId}: CardIds): Promise<Answer<CardSecrets>> =>
  leaveIfClosed(
    await askGateway('gateway_tarjetas_consultadatossensibles', {tarjetaId, cuentaId}, data => readCardSecrets(data)),
  )

/** Short, because a user who blocks a card has to know soon whether it is safe. */
const maxWaitSeconds = 8

/**
 * Asks the issuer to block or unblock a card, which takes some time. "undecided": only the card's next state shows
 * whether the issuer does it.
 */
export const sendCardState = (card: CardIds & Pick<Card, 'tarjetaEstado'>, tarjetaEstado: Wanted) =>
  changeWallet<'accepted' | 'undecided', {card?: Pick<Card, 'tarjetaEstado'>}>(
    'gateway_tarjetas_modificar',
    {tarjetaId: card.tarjetaId, cuentaId: card.cuentaId, tarjetaEstado, transaccionOrigen: 'DRAVI'},
    {
      before: {card},
      look: async () => resultOf(await fetchCard(card, {timeout: maxWaitSeconds})),
      // A response without a card means that the issuer is working on it.
      shows: ({card: now}) =>
        (!now || [tarjetaEstado, onTheWayTo(tarjetaEstado)].includes(now.tarjetaEstado)) && 'accepted',
    },
    {
      read: (_, {code}) => (code === '200' || code === notYet ? 'accepted' : 'undecided'),
      accepts: code => code !== '404' && code !== '500',
      showLoader: false,
      timeout: maxWaitSeconds,
    },
  )

/** The page of a finished card does not wait longer for its texts. */
export const maxTextSeconds = 2

const introductionOf =
  <Introduction>(tarjetaTipo: CardKind, read: Reader<Introduction>, known: Introduction) =>
  async (cuentaId: string, options: {timeout?: number} = {}): Promise<Introduction | undefined> => {
    const query = {cuentaId, tarjetaTipo, apiVersion: 'v2'}
    const answer = await askGateway('gateway_tarjetas_consultar', query, data => read(data), options)
    if (answer.kind === 'refused' && answer.isCancelled) return undefined
    return resultOf(answer) ?? known
  }

/*
 * Both introductions return built-in texts when the request fails, and `undefined` when the user has not given the PIN.
 */
export const fetchDigitalIntroduction = introductionOf<DigitalCardIntroduction>(
  'D',
  readDigitalIntroduction,
  defaultDigitalIntroduction,
)
export const fetchPhysicalIntroduction = introductionOf<PhysicalCardIntroduction>(
  'F',
  readPhysicalIntroduction,
  defaultPhysicalIntroduction,
)

/** Requests a digital card. Returns its id; the issuer still has to prepare the card. */
export const createDigitalCard = (cuentaId: string, versionTerminosCondiciones: number): Promise<Answer<string>> =>
  changeWallet(
    'gateway_tarjetas_asignar',
    {tipoTarjeta: 'D', cuentaId, versionTerminosCondiciones},
    inWallet((_, before) => {
      const card = showsCard('D', before)
      return card && card.tarjetaId
    }),
    {read: data => text(map(data).tarjetaId), showLoader: false},
  )

/** The id of a physical card that was linked, or why it can't be used. */
type Assignment = {tarjetaId: string} | {errorCode: number; reason: string}

const isAssigned = 7

/** Links the physical card with this QR code to the account. */
export const assignPhysicalCard = (
  cuentaId: string,
  QR: string,
  versionTerminosCondiciones: number,
): Promise<Answer<Assignment>> => {
  const hadNone = showsCard('F') === false
  return changeWallet<Assignment, WalletHomeInfo>(
    'gateway_tarjetas_asignar',
    {tipoTarjeta: 'F', cuentaId, QR, versionTerminosCondiciones},
    hadNone ? inWallet(() => showsCard('F')) : 'unverifiable',
    {
      read(data) {
        const {codigoRespuesta, usermessage, tarjetaId} = map(data)
        const errorCode = whole(codigoRespuesta)
        return errorCode === isAssigned
          ? {tarjetaId: or(text, '')(tarjetaId)}
          : {errorCode, reason: or(text, '')(usermessage).toLowerCase()}
      },
    },
  )
}

/** Sets the PIN of the physical card. */
export function sendCardPin(tarjetaId: string, pin: string): Promise<Answer<true>> {
  const proof = {
    look: async () => (await findNewCard('F'))?.pinActivo,
    // Only a first PIN can be verified: the wallet tells that a card has a PIN, but not which one.
    shows: (now: number, before?: number) => before === 0 && now !== 0,
    isIdempotent: true,
  }
  return changeWallet('gateway_tarjetas_modificarpin', {tarjetaId, pin}, proof, {showLoader: false})
}
