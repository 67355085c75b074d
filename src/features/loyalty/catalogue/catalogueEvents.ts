/*
 * Reports to analytics which catalogue screens the user sees and how a redemption ends. The
 * catalogue's own events carry the loyalty name, while screen views carry an id, a path and a
 * title instead. For the detail and redemption screens, path and title are built from the
 * product's title.
 */
import {firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {trackBotOpening} from '../brioEvents'
import type {CatalogProduct} from './catalogueApi'

/**
 * A function, so that each event reads the loyalty name when it is sent, and not when the module
 * loads.
 */
const loyalty = () => ({tipo_fidelidad: userDataState.loyaltyName})

/** Called when the user leaves the catalogue. */
export function trackCatalogView(): void {
  firebaseGenericTag('visualizacion_catalogo', {...loyalty(), id_equipo: getDeviceId()})
  FirebaseTagEvents.logScreenView(84, '/brioCat_resumen', 'Brio Catalogo - Resumen', 'brioCat')
  trackBotOpening('Catálogo Brio')
}

export const logCatalogSearchView = () => firebaseGenericTag('visualizacion_catalogo_buscador', loyalty())
export const logCatalogFilterView = () => firebaseGenericTag('visualizacion_catalogo_filtro', loyalty())

export function logProductView({tituloProducto: title}: CatalogProduct): void {
  firebaseGenericTag('visualizacion_detalle_catalogo', {...loyalty(), titulo_producto: title})
  firebaseGenericTag('screen_view', {
    screen_class: `/brioCat_detalleCupon${title}`,
    screen_name: `Brio Catalogo - Detalle Cupon ${title}`,
    contect_group: `brioCat_${title}`,
    funnel_nombre: 'brioCat',
    id: 85,
  })
}

export function logProductMapView({tituloProducto}: CatalogProduct): void {
  FirebaseTagEvents.logScreenView(55, '/map_home', 'Mapa - Home')
  firebaseGenericTag('visualizacion_detalle_catalogo_mapa', {...loyalty(), titulo_producto: tituloProducto})
}

/**
 * Fixes the id and names of a screen first and takes the product later. For a product titled
 * `Café`, the approved screen's path ends in `canjeAprobadoCafé` and its title in `Canje Aprobado
 * Café`.
 */
const redemptionView =
  (id: number, screenClass: string, name: string) =>
  ({tituloProducto: title}: CatalogProduct) =>
    FirebaseTagEvents.logScreenView(
      id,
      `/brioCat_${screenClass}${title}`,
      `Brio Catalogo - ${name} ${title}`,
      'brioCat',
    )

export const logRedemptionValidationView = redemptionView(86, 'validacionDeCanje', 'Validación de Canje')
const logRedemptionApprovedView = redemptionView(87, 'canjeAprobado', 'Canje Aprobado')
const logRedemptionRejectedView = redemptionView(88, 'canjeRechazado', 'Canje Rechazado')

/**
 * Sends two events: the view of the result screen, which names the product by its title, and the
 * outcome, which names it by `codigoProducto`.
 */
export function logRedemptionEnd(product: CatalogProduct, isApproved: boolean): void {
  ;(isApproved ? logRedemptionApprovedView : logRedemptionRejectedView)(product)
  firebaseGenericTag(isApproved ? 'canje_catalogo_ok' : 'canje_catalogo_nok', {
    ...loyalty(),
    id_producto: product.codigoProducto,
  })
}
