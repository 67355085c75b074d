import {tagFunnel} from '@/platform/analytics'
import type {MapStation} from '@/features/stations'

/** A station with a store. When it has several, the app uses only the first one. */
export type StoreStation = Pick<MapStation, 'services' | 'stores' | 'distance'>

const delivery = '992'

const isWithin = (radiusKm: number | undefined, distance: number) => radiusKm !== undefined && distance <= radiusKm

/** Returns the stations in whose store the user is. */
export const stationsWithinStoreRadius = <Station extends StoreStation>(stations: Station[]): Station[] =>
  stations.filter(({stores, distance}) => isWithin(stores[0]?.storeRadiusKm, distance))

/** Returns whether the store takes orders from the user's location. */
export const isWithinRouteRadius = ({stores, distance}: StoreStation) => isWithin(stores[0]?.routeRadiusKm, distance)

/** Returns the stations within 200 metres, for stores that have no radius of their own. */
export const storesWithin200m = <Station extends StoreStation>(stations: Station[]): Station[] =>
  stations.filter(({distance}) => isWithin(0.2, distance))

/** Returns whether a station offers delivery. If so, reports to analytics that its button is shown. */
export function hasDeliveryStation(stations: StoreStation[]): boolean {
  const hasDelivery = stations.some(({services}) => services.includes(delivery))
  if (hasDelivery) {
    tagFunnel('boton_ver', 'tieTxLan', {
      componenteUi_nombre: 'tieTxLan_boton_deliveryLanding',
      boton_cta: 'deliveryLanding',
    })
  }
  return hasDelivery
}

export const storeCode = ({stores}: StoreStation) => String(stores[0]?.code ?? '')

export const joinStoreCodes = (stations: StoreStation[]) => stations.map(storeCode).join(',')

/** Returns the catalogue id of a store: "501", its code and a check digit. */
export function catalogueCodeForStore(code = 0): string {
  const digits = `501${code}`
  return digits + (Number(digits) % 9 || 9)
}
