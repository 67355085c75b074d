import {firebaseGenericTag, type Properties} from '../../../platform/analytics'
import {quickRedemption} from './QuickRedemption'

const funnel = 'tieTxCan'

const tag = (event: string, parameters: Properties) =>
  firebaseGenericTag(event, {...parameters, campana_id: quickRedemption().campaign?.id ?? ''})

const logView = (screen: string, title: string) =>
  tag('screen_view', {
    screen_class: `${funnel}_${screen}`,
    screen_name: `Tienda Transaccion Canje Rapido - ${title}`,
    funnel_nombre: funnel,
  })

export const logPermissionView = () => logView('permisosUbicacion', 'Permisos Ubicacion')
export const logNoPermissionView = () => logView('sinPermisosUbicacion', 'Sin Permisos Ubicacion')

const gpsOff = {funnel_nombre: funnel, componenteUi_nombre: `${funnel}_modalGpsApagado`}
export const logGpsOffView = () => tag('modal_informacion_ver', gpsOff)
export const logGpsOffClick = (button: 'boton1' | 'boton2') =>
  tag('modal_informacion_clic', {...gpsOff, boton_cta: button})

const logClick = (component: string, button: 'boton1' | 'boton2') =>
  tag('boton_clic', {funnel_nombre: funnel, componenteUi_nombre: `${funnel}_${component}`, boton_cta: button})

export const logPermissionClick = (button: 'boton1' | 'boton2') => logClick('permisosUbicacion_cRa', button)
export const logScanTillClick = () => logClick('onboardingDuvaVuvCaja_cRaEscanearCaja', 'boton1')
