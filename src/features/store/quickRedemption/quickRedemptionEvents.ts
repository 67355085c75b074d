/*
 * Reports the views and taps of the quick redemption to analytics. The reports pass through `tag`,
 * which adds the id of the campaign in progress, so callers pass just the details of their own
 * screen or button. A view and a tap of the same sheet share their basic parameters, so that both
 * name the same component.
 */
import {firebaseGenericTag, type TagParameters} from '@/platform/analytics'
import {quickRedemption} from './QuickRedemption'

const funnel = 'tieTxCan'

/**
 * The id is read at the moment of the event, so it is an empty string until `begin` has set a
 * campaign. It comes after the spread and therefore wins over a `campana_id` in `parameters`.
 */
const tag = (event: string, parameters: TagParameters) =>
  firebaseGenericTag(event, {...parameters, campana_id: quickRedemption().campaign?.id ?? ''})

/**
 * `place` is spread last, so its keys would replace the common ones. `logPayAtTillView` uses it to
 * add the station.
 */
const logView = (screen: string, title: string, place: TagParameters = {}) =>
  tag('screen_view', {
    screen_class: `${funnel}_${screen}`,
    screen_name: `Tienda Transaccion Canje Rapido - ${title}`,
    funnel_nombre: funnel,
    ...place,
  })

export const logPermissionView = () => logView('permisosUbicacion', 'Permisos Ubicacion')
export const logNoPermissionView = () => logView('sinPermisosUbicacion', 'Sin Permisos Ubicacion')
export const logPayAtTillView = (station: string) =>
  logView('onboardingDuvaVuvCaja', 'Onboarding Pago App en Caja', {estacion: station})

const gpsOff = {funnel_nombre: funnel, componenteUi_nombre: `${funnel}_modalGpsApagado`}
export const logGpsOffView = () => tag('modal_informacion_ver', gpsOff)
export const logGpsOffClick = (button: 'boton1' | 'boton2') =>
  tag('modal_informacion_clic', {...gpsOff, boton_cta: button})

const logClick = (component: string, button: 'boton1' | 'boton2') =>
  tag('boton_clic', {funnel_nombre: funnel, componenteUi_nombre: `${funnel}_${component}`, boton_cta: button})

export const logPermissionClick = (button: 'boton1' | 'boton2') => logClick('permisosUbicacion_cRa', button)
export const logScanTillClick = () => logClick('onboardingDuvaVuvCaja_cRaEscanearCaja', 'boton1')

/**
 * These components are reported under the funnel `gen` instead of `funnel`, and their names start
 * with `gen_`.
 */
const general = (component: string) => ({funnel_nombre: 'gen', componenteUi_nombre: `gen_${component}`})

const chooser = general('halfModalAutomatchMultiple')
export const logStoreChooser = () => tag('halfModal_interaccion_ver', chooser)
export const logStorePicked = (catalogueId: string, name: string) =>
  tag('haflModal_interaccion_clic', {...chooser, tienda: catalogueId, tienda_nombre: name})

const noStore = general('modal_cRaLejosTienda')
export const logNoStore = () => tag('modal_informacion_ver', noStore)
export const logNoStoreClick = () => tag('modal_informacion_clic', {...noStore, boton_cta: 'volverInicio'})

/** Reports the sheet for stores that don't accept the campaign, or with `button` a tap in it. */
export const logNotInFranchise = (station: string, button?: 'boton1' | 'boton2') =>
  tag(button ? 'modal_informacion_clic' : 'modal_informacion_ver', {
    funnel_nombre: funnel,
    componenteUi_nombre: `${funnel}_modalCampanaNoAplicaFranquicia`,
    estacion: station,
    ...(button && {boton_cta: button}),
  })
