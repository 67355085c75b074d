/*
 * Sends the analytics of the password recovery: screen views from a table, and named events for
 * the results of the RUT check and of saving the password.
 */
import {AmplitudService, FirebaseTagEvents} from '@/platform/analytics'

/** How the user proves who they are. */
export type Proof = 'mail' | 'rut'

/**
 * "satisfies" checks each tuple against the parameters of logScreenView but keeps the literal
 * keys, so an unknown view fails to compile. Both views of the new password share 52 and differ in
 * path and title.
 */
const views = {
  mail: [50, '/appRecCon_correoPorValidar', 'App Recuperacion Contrasena - Correo por Validar'],
  rut: [51, '/appRecCon_rutIngresar', 'App Recuperacion Contrasena - RUT Ingresar'],
  sms: [133, '/appRecCon_SMSIngresar', 'App Recuperacion Contrasena - SMS Ingresar'],
  newPasswordByMail: [52, '/appRecCon_correoNuevaContrasena', 'App Recuperacion Contrasena - Nuevo Contrasena'],
  newPasswordByRut: [52, '/appRecCon_rutNuevaContrasena', 'App Recuperacion Contrasena - RUT Nuevo Contrasena'],
} satisfies Record<string, Parameters<typeof FirebaseTagEvents.logScreenView>>

export const logPasswordRecoveryView = (view: keyof typeof views) => FirebaseTagEvents.logScreenView(...views[view])

/**
 * The proof picks the event name, and the value becomes its property.
 */
export function logPasswordSaveResult(value: string, proof: Proof) {
  const name = proof === 'rut' ? 'guardarNuevaContraseñaRut' : 'guardarNuevaContraseñaCorreo'
  AmplitudService.logEvent(name, {respuesta_validacion: value})
}

export const logRutCheckResult = (value: 'OK' | 'NOK') =>
  AmplitudService.logEvent('respuestaRutRecuperacionContraseña', {respuesta_rut_recuperacion_contraseña: value})
