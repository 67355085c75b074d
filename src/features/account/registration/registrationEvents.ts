/*
 * Sends the clicks and screen views of the registration. Both kinds are looked up by name in a
 * table, so callers never handle the numbers.
 */
import {FirebaseTagEvents, tagFunnel} from '@/platform/analytics'

const funnel = 'appReg'

const clicks = {boton_clic: 28, checbox_clic: 27, solicitudInformacion_clic: 70}

/**
 * The component is sent as given, so callers write the prefix themselves, unlike with logFieldTap.
 */
export const logRegistrationClick = (event: keyof typeof clicks, component: string) =>
  tagFunnel(event, funnel, {id: clicks[event], componenteUi_nombre: component})

/**
 * logFieldTap('Nombre') sends the component "appReg_Nombre".
 */
export const logFieldTap = (field: string) => logRegistrationClick('solicitudInformacion_clic', `${funnel}_${field}`)

/**
 * The two views of the personal data share 48 and the title; only the path tells that the user
 * came through the recovery.
 */
const views = {
  mail: [42, '/appReg_correoIngresar', 'App Registro -  Ingreso Correo'],
  linkedMail: [43, '/appReg_correoVinculado', 'App Registro - Correo Vinculado'],
  rut: [46, '/appReg_rutIngresar', 'App Registro - RUT Ingresar'],
  mailChoice: [47, '/appRecCue_correoRegistrar', 'App Recuperacion de Cuenta - Registro correo desde RUT'],
  personalData: [48, '/appReg_datosPersonalesIngresar', 'App Registro - Datos Personales Ingresar'],
  personalDataAfterRecovery: [48, '/appRegistro_datosPersonalesIngresar', 'App Registro - Datos Personales Ingresar'],
  password: [49, '/appReg_contrasenaCrear', 'App Registro - Crear Contrasena'],
} satisfies Record<string, Parameters<typeof FirebaseTagEvents.logScreenView>>

export const logRegistrationView = (view: keyof typeof views) => FirebaseTagEvents.logScreenView(...views[view])
