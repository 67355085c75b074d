import {InlineLink} from '@/design/controls/InlineLink'
import {explainLocationPermission} from '@/design/map/explainLocationPermission'
import type {UserLocation} from '@/design/map/UserLocation'
import {Notice} from '@/design/notices/Notice'
import {openLocationSettings} from '@/platform/phone/systemSettings'
import {distanceKm} from '@/values/distance'
import {isWithinRouteRadius} from '@/features/store'
import type {MapStation} from './mapStations'

/** Whether the user can order ahead in a store. "far" needs a known location. */
type Reach = 'near' | 'far' | 'notFoundYet' | 'notFound' | 'notAllowed'

/** Measures from the user's location, and not from the place that the map shows. */
export function reachOf(station: MapStation, place: UserLocation): Reach {
  // `undefined` while the system's question for permission has no answer.
  if (!place.isAllowed) return 'notAllowed'
  const {found, locationStatus} = place
  if (found) return isWithinRouteRadius({...station, distance: distanceKm(found, station)}) ? 'near' : 'far'
  return locationStatus === 'notFoundYet' ? locationStatus : 'notFound'
}

/** Tells why the user can't order ahead, and what they can do. */
export function ReachNotice({reach, place}: {reach: Reach; place: UserLocation}) {
  switch (reach) {
    case 'near':
      return null
    case 'far':
      return (
        <Notice kind="warning" title="Estás lejos de la tienda">
          {'Actualmente, solo puedes adelantar tu\npedido cerca de la estación de servicio o\nen la tienda Tindra.'}
        </Notice>
      )
    case 'notFoundYet':
      return <Notice kind="info">Estamos buscando tu ubicación para que puedas adelantar tu pedido.</Notice>
    case 'notFound':
      return (
        <Notice kind="warning" title="¿Estás en esta tienda?">
          No pudimos encontrarte. Para adelantar tu pedido tenemos que saber que estás cerca.{' '}
          <InlineLink text="Buscar de nuevo" onPress={place.lookAgain} />
        </Notice>
      )
    case 'notAllowed':
      return (
        <Notice kind="warning" title="¿Estás en esta tienda?">
          {'No pudimos encontrarte, este servicio\nrequiere acceder a tu ubicación para\nadelantar tu pedido. '}
          <InlineLink text="Presiona aquí" onPress={changePermission} />
          {' para\ncambiar tus permisos de ubicación.'}
        </Notice>
      )
  }
}

async function changePermission() {
  if (!(await openLocationSettings())) await explainLocationPermission()
}
