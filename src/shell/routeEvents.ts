import {navigation, openRoutes, type Routes} from '@/design/navigation'
import {FBAppEvents, firebaseGenericTag, FirebaseTagEvents, type TagParameters} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import {capitaliseWords} from '@/values/words'

/* Analytics events for opened routes. Rendering a page again reports nothing. */

function tagBoth(name: string, parameters: TagParameters, socialParameters = parameters) {
  firebaseGenericTag(name, parameters)
  FBAppEvents.tagEvent(name, socialParameters)
}

const events: Partial<Record<string, (parameters: never) => void>> = {
  '/promotions': () => tagBoth('visualizacion_promociones', {id_equipo: getDeviceId()}, {}),

  '/promotion_detail'({promotion}: Routes['/promotion_detail']) {
    tagBoth('visualizacion_detalle_promocion', {
      id_promocion: promotion.IdPromocion,
      nombre_promocion: promotion.TituloPromocion,
      fecha_creacion: promotion.FechaCreacion ?? '',
      fecha_expiracion: promotion.FechaExpiracion ?? '',
      id_equipo: getDeviceId(),
    })
    const name = capitaliseWords(promotion.TituloPromocion)
    FirebaseTagEvents.logScreenView(37, `/gen_promocionesYCampanas${name}`, `Generico - Promociones Y Campanas ${name}`)
  },

  '/coupons'() {
    tagBoth('visualizacion_cupones', {tipo_fidelidad: userDataState.loyaltyName, id_equipo: getDeviceId()})
    FirebaseTagEvents.logScreenView(89, '/brioCup_misCupones', 'Brio Cupones - Mis Cupones', 'brioCup')
  },

  '/coupon_detail'({coupon}: Routes['/coupon_detail']) {
    tagBoth('visualizacion_detalle_cupon', {
      id_cupon: coupon.cuponId,
      tipo_fidelidad: userDataState.loyaltyName,
      id_tienda: coupon.codigoEmpresa_validacion[0] ?? '',
    })
    const title = coupon.TituloCupon
    firebaseGenericTag('screen_view', {
      screen_class: `/brioCup_detalleCupon${title}`,
      screen_name: `Brio Cupones - Detalle Cupon ${title}`,
      content_group: `brioCat_${title}`,
      funnel_nombre: 'brioCup',
      id: 182,
    })
  },

  '/transaction_history': () => tagBoth('visualizacion_historial_transacciones', {id_equipo: getDeviceId()}),

  '/payment_methods': () =>
    firebaseGenericTag('metodo_pago_home', {tipo_fidelidad: userDataState.loyaltyName, id_equipo: getDeviceId()}),
}

export function reportRoutes(): void {
  let known = new Set<string>()
  const reportNewOnes = () => {
    const routes = openRoutes()
    for (const {key, name, params} of routes) if (!known.has(key)) report(name, params)
    known = new Set(routes.map(({key}) => key))
  }
  reportNewOnes()
  navigation.addListener('state', reportNewOnes)
}

function report(name: string, parameters: object | undefined) {
  try {
    events[name]?.(parameters as never)
  } catch (error) {
    log.error(`[${name}] error: `, error)
  }
}
