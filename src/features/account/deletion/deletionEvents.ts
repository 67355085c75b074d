/*
 * Reports the steps of the account deletion to analytics, as events with the device's id and, for
 * some steps, as screen views.
 */
import {firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'

const logEvent = (name: string, details: {motivo?: string} = {}) =>
  firebaseGenericTag(name, {id_equipo: getDeviceId(), ...details})

/**
 * For example, the tag `motivo` gives the path `/perEliCue_motivo`.
 */
const logView = (id: number, tag: string, title: string) =>
  FirebaseTagEvents.logScreenView(id, `/perEliCue_${tag}`, `Perfil Eliminacion de Cuenta - ${title}`)

export function logDeletionOpened() {
  logEvent('perfil_eliminacion')
  logView(97, 'motivo', 'Motivo eliminacion')
}

/**
 * The form calls this before each code request, so it doesn't show that a code was sent.
 */
export function logDeletionReasonNext(motivo: string) {
  logEvent('eliminacion_motivo_siguiente', {motivo})
  logView(98, 'telefonoValidar', 'Validacion de Telefono')
}

export function logDeletionConfirmed(motivo: string) {
  logEvent('eliminacion_OTP_ok', {motivo})
  logView(99, 'eliminacionOk', 'Eliminacion OK')
}

export const logDeletionRefused = (motivo: string) => logEvent('eliminacion_OTP_nok', {motivo})
/**
 * Logged for both refusals that open the page for accounts that can't be deleted, codes 3 and 5.
 */
export const logWalletRefusal = () => logEvent('eliminacion_otp_nok_billetera')
export const logContactCentreCall = () => logEvent('eliminacion_otp_nok_billetera_llamado')
