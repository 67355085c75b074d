import {firebaseGenericTag} from '../../platform/analytics'
import {walletGatewayRequest, WalletSessionCredentials} from '../../network/wallet'
import {poll} from '../../network/poll'
import {or, record, text, whole} from '../../values/records'
import {callIdentitySdk} from '../account'
import {ConnectionError} from './newPinPages'
import {showIdentityNotVerified, showVerificationFailure} from './rejectionPages'
import {goesOn, type Show} from './stage'

/** A wallet session that opens once the identity of whoever asked for it has been checked. */
export type PendingSession = {
  pin: string
  token: string
  secret: string
  verificationToken: string
  identityToken: string
}

type Rejection = {title: string; message: string; canRetry?: boolean; event?: string}

const rejections: Record<string, Rejection> = {
  '001': {
    title: '¡No hemos podido validar tus datos!',
    message: 'Algo ha salido mal, tu cédula de identidad no se encuentra vigente',
    event: 'billetera_validacion_nok_ci_no_vigente',
  },
  '002': {
    title: 'No hemos podido  activar tu cuenta Orvel Pay',
    message: 'Para mayor información, contáctanos.',
  },
  '003': {
    title: '¡No hemos podido activar tu cuenta Orvel Pay!',
    message: 'Recuerda que para abrir una cuenta en Billetera Dravi debes ser mayor de edad',
    event: 'billetera_validacion_nok_menor_edad',
  },
  '004': {
    title: '¡No hemos podido verificar tus datos!',
    message:
      'Busca un lugar con luz para que tomes una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte.',
    canRetry: true,
  },
}

type Verdict = {kind: 'active' | 'overdue' | 'offline'} | {kind: 'rejected'; code: string}

const pollEvery = 1000
const longestCheck = 60_000
const allowedFailures = 20
const offline: Verdict = {kind: 'offline'}

/**
 * Takes the person's picture and waits for what the wallet makes of it. "again" asks for a new session; after
 * "failed" the person knows why. The waiting ends without a result as soon as nobody `isWaiting`.
 */
export async function checkIdentity(
  session: PendingSession,
  show: Show,
  isWaiting: () => boolean,
): Promise<'active' | 'again' | 'failed'> {
  firebaseGenericTag('billetera_video_selfie')
  if (!(await callIdentitySdk('authentication', session.identityToken))) {
    await showIdentityNotVerified(show)
    return 'failed'
  }
  let verdict = await awaitVerdict(session, isWaiting)
  // The check goes on without us: its end has only to be asked for again.
  while (verdict.kind === 'offline') {
    if (!(await goesOn(ConnectionError, show))) return 'failed'
    verdict = await awaitVerdict(session, isWaiting)
  }
  if (verdict.kind === 'active') return 'active'
  return (await explainRejection(verdict.kind === 'rejected' ? verdict.code : '', show)) ? 'again' : 'failed'
}

const readState = record({
  sesionEstado: or(text, ''),
  codigoRechazo: or(text, ''),
  versionSesionOrvelPay: or(whole, undefined),
})

function awaitVerdict(session: PendingSession, isWaiting: () => boolean): Promise<Verdict> {
  const {pin, token, secret, verificationToken} = session
  return new Promise(resolve => {
    let failures = 0
    const askOnce = async () => {
      const {hasError, jsonResponse} = await walletGatewayRequest(
        {verificacion_token: verificationToken},
        'gateway_sesiones_consultar',
        {sessionPin: pin, token, sessionSecret: secret, timeout: 5, showLoading: false, showErrorDialog: false},
      )
      if (!isWaiting()) return 'done'
      failures = hasError ? failures + 1 : 0
      const verdict = hasError ? failures > allowedFailures && offline : readVerdict(jsonResponse)
      if (!verdict) return 'again'
      resolve(verdict)
      return 'done'
    }
    const onLimit = () => resolve(failures ? offline : {kind: 'overdue'})
    poll(askOnce, {every: pollEvery, within: longestCheck, onLimit})
  })
}

function readVerdict({data}: Record<string, unknown>): Verdict | undefined {
  const {sesionEstado, codigoRechazo, versionSesionOrvelPay} = readState(data)
  if (sesionEstado === 'RECHAZADA') return {kind: 'rejected', code: codigoRechazo}
  if (sesionEstado !== 'ACTIVA') return undefined
  WalletSessionCredentials.sessionVersion = versionSesionOrvelPay ?? WalletSessionCredentials.sessionVersion
  return {kind: 'active'}
}

/** True when the person wants to try again. */
async function explainRejection(code: string, show: Show): Promise<boolean> {
  if (code === '005') return goesOn(ConnectionError, show)
  const rejection = rejections[code]
  if (!rejection) return showIdentityNotVerified(show)
  if (rejection.event) firebaseGenericTag(rejection.event)
  return showVerificationFailure(rejection, show)
}
