import {tagFunnel} from '@/platform/analytics'
import type {MapStation} from '@/features/stations'

/** What counts of a station with a store; only its first one does, here and everywhere. */
export type StoreStation = Pick<MapStation, 'services' | 'stores' | 'distance'>

const delivery = '992'

const isWithin = (radiusKm: number | undefined, distance: number) => radiusKm !== undefined && distance <= radiusKm

/** Where the person stands in the store. */
export const stationsWithinStoreRadius = <Station extends StoreStation>(stations: Station[]): Station[] =>
  stations.filter(({stores, distance}) => isWithin(stores[0]?.storeRadiusKm, distance))

/** Where they can order ahead. */
export const isWithinRouteRadius = ({stores, distance}: StoreStation) => isWithin(stores[0]?.routeRadiusKm, distance)

/** Close enough to be the store that the person means, where a store has no radius of its own. */
export const storesWithin200m = <Station extends StoreStation>(stations: Station[]): Station[] =>
  stations.filter(({distance}) => isWithin(0.2, distance))

/** Also reports that the way to a delivery is shown. */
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

/** The number under which the back end starts a store: it ends with a check digit. */
export function catalogueCodeForStore(code = 0): string {
  const digits = `501${code}`
  return digits + (Number(digits) % 9 || 9)
}
