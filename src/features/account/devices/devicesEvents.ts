/*
 * Reports device administration to analytics: side menu and page clicks go through one helper as
 * `boton_clic`, while opening the page is a `screen_view`. The funnel `admDis` links the page's
 * own events.
 */
import {firebaseGenericTag} from '@/platform/analytics'

const logClick = (funnel: string, component: string) =>
  firebaseGenericTag('boton_clic', {id: 28, funnel_nombre: funnel, componenteUi_nombre: component})

export const logSideMenuClick = () => logClick('gen', 'gen_boton_administradorDispositivos_sidebar')

export const logLinkedDevicesButtonClick = (component: string) => logClick('admDis', `admDis_boton_${component}`)

export const logDevicesView = () =>
  firebaseGenericTag('screen_view', {
    screen_class: '/admDis_resumen',
    screen_name: 'Administrador de Dispositivos - Resumen',
    funnel_nombre: 'admDis',
  })
