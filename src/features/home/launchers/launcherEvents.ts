/*
 * Defines the analytics events of the launchers. Clicks and views go through tagFunnel with a
 * numeric id and a component name, selections by display name to Amplitud.
 */
import {AmplitudService, tagFunnel} from '@/platform/analytics'

const tag = (event: string, id: number, component: string) =>
  tagFunnel(event, 'gen', {id, componenteUi_nombre: component})

export const logSeeAllClick = () => tag('boton_clic', 28, 'gen_boton_verTodos_launcher')
export const logEvClick = () => tag('boton_clic', 28, 'gen_botonHome_cargaElectrica')
/**
 * Expects the full component name, which startService builds, such as "gen_boton_launcher_tindra".
 */
export const logLauncherClick = (component: string) => tag('modal_informacion_clic', 28, component)
export const logSheetView = () => tag('modal_informacion_ver', 47, 'gen_modal_launcher')
export const logSheetButtonClick = (component: string) => tag('modal_informacion_clic', 48, component)

export const logLauncherSelection = (name: string) =>
  AmplitudService.logEvent('seleccionLauncherApp', {nombre_cta: name})
export const logDrawerSelection = (name: string) =>
  AmplitudService.logEvent('seleccionDrawerAccesos', {nombre_cta: name})
