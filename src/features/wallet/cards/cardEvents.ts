/*
 * Sends the analytics events of the card pages: tagged events for controls, `AmplitudService`
 * events for the user's choices, and screen views. The funnel of a control is cut from the
 * control's own name, so callers must pass names that begin with the right one, while `funnelOf`
 * derives it from a card. Screen views come from a fixed table, and callers pass only a key of it.
 */
import {AmplitudService, firebaseGenericTag, walletLogScreenView, type Properties} from '@/platform/analytics'
import {isPhysical, type Card} from './cardRecords'

/* Analytics events of the cards. */

type KnownKind = Pick<Card, 'codigoTipoTarjeta'> | undefined

/** Every kind but "F" counts as digital. */
export const funnelOf = (card: KnownKind) => (card && isPhysical(card) ? 'oPayTarFis' : 'oPayTarDig')

/**
 * Logs for example "card_clic" with "oPayTarDig_card_eliminarTarjeta". The name of a control begins with its funnel.
 */
const logControl = (event: string, id: number, control: string) =>
  firebaseGenericTag(event, {componenteUi_nombre: control, funnel_nombre: control.split('_')[0] ?? '', id})

/**
 * Expects the full name: "oPayTarFis_home_x" is logged with the funnel "oPayTarFis". A name
 * without an underscore would become its own funnel. The id goes with the event, not with the
 * control.
 */
export const logCardButton = (control: string) => logControl('boton_clic', 28, control)
export const logCardTap = (control: string) => logControl('card_clic', 26, control)
/** Logs an event that has the name of its control. */
export const logNamedControl = (control: string, id = 28) => logControl(control, id, control)
/**
 * Carries no on or off value; a caller that wants to tell them apart has to do it in the control's
 * name.
 */
export const logToggle = (control: string) => logControl('toggle_clic', 29, control)

/** Logs an option that the user has chosen on the page of a card. */
export const logCardChoice = (card: KnownKind, nombre_cta: string, more: Properties = {}) =>
  AmplitudService.logEvent(
    card && isPhysical(card) ? 'seleccionSubhomeTarjetaFisica' : 'seleccionSubhomeTarjetaDigital',
    {nombre_cta, ...more},
  )

/**
 * The caller must know the kind here, whereas `logCardChoice` counts a missing card as digital.
 */
export const logTileTap = (kind: 'D' | 'F', estado_elemento: string) =>
  AmplitudService.logEvent(kind === 'D' ? 'seleccionTarjetaDigital' : 'seleccionTarjetaFisica', {estado_elemento})

/**
 * Only for names with a capital "Digital". The views that write "digital" in lower case spell out
 * their text, and using this constant there would change what analytics receive.
 */
const digital = 'Orvel Pay Tarjeta Digital'
/**
 * With the accent, for the views of the assignment, from the introduction to the assigned card.
 */
const physical = 'Orvel Pay Tarjeta Física'
/**
 * Without the accent, for the home, PIN change and removal of the physical card. Merging it with
 * the constant above would rename those views.
 */
const plainPhysical = 'Orvel Pay Tarjeta Fisica'

/** The texts are fixed by analytics, with and without accents. */
const views = {
  digitalHome: [243, 'oPayTarDig_home', `${digital} - Home`],
  digitalIntroduction: [237, 'oPayTarDigOnb_primeraVista', 'Orvel Pay Tarjeta digital onboarding - Primera Vista'],
  digitalTerms: [261, 'oPayTarDigCre_TYC', 'Orvel Pay Tarjeta digital creacion - Terminos y Condiciones'],
  activation: [241, 'oPayTarDigCre_validacionActivacion', `${digital} Creacion - Validacion Activacion`],
  digitalRemoval: [244, 'oPayTarDigEli_home', 'Orvel Pay Tarjeta digital Eliminar - Home'],
  physicalHome: [220, 'oPayTarFis_home', `${plainPhysical} - Home`],
  physicalIntroduction: [206, 'oPayTarFisAsi_Onboarding', `${physical} Asignacion - Onboarding`],
  scanner: [207, 'oPayTarFisAsi_escaner', `${physical} Asignacion - Escaner`],
  physicalTerms: [208, 'oPayTarFisAsi_TYC', `${physical} Asignacion - Terminos Y Condiciones`],
  assigning: [209, 'oPayTarFisAsi_AsignandoTarjeta', `${physical} Creacion - Asignando`],
  assignmentActive: [210, 'oPayTarFisAsi_errorTarjetaActiva', `${physical} Asignacion - Error Tarjeta Activa`],
  assignmentSecond: [211, 'oPayTarFisAsi_errorTarjetaAdicional', `${physical} Asignacion - Error Tarjeta Adicional`],
  assignmentFailed: [
    212,
    'oPayTarFisAsi_errorGenericoAsignacion',
    `${physical} Asignacion - Error Generico Asignacion`,
  ],
  pinFailed: [
    217,
    'oPayTarFisAsi_errorServicioCreacionClave',
    `${physical} Asignacion - Error Servicio Creacion Clave`,
  ],
  savingPin: [218, 'oPayTarFisAsi_creandoClave', `${physical} Asignacion - Creando Clave`],
  assigned: [219, 'oPayTarFisAsi_tarjetaAsignada', `${physical} Asignacion - Tarjeta Asignada`],
  pinChange: [221, 'oPayTarFisCla_inicio', `${plainPhysical} Clave - Inicio`],
  pinChanged: [225, 'oPayTarFisCla_claveCambiada', `${plainPhysical} Clave - Clave Cambiada`],
  physicalRemoval: [226, 'oPayTarFisEli_home', `${plainPhysical} Eliminar - Home`],
} as const

/**
 * The key is checked at compile time, so a view needs a row in the table before it can be logged.
 * "scanner" sends 207, "/oPayTarFisAsi_escaner" and "Orvel Pay Tarjeta Física Asignacion -
 * Escaner".
 */
export function logCardView(view: keyof typeof views): void {
  // `as const` keeps each row a tuple, which gives these three their own types. The rows have no
  // leading slash; it is added below.
  const [id, screen, name] = views[view]
  walletLogScreenView(id, `/${screen}`, name)
}
