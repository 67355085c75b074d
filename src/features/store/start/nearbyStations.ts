import {tagFunnel} from '../../../platform/analytics'

export type StationStore = {
  code: number | undefined
  name: string
  /** Who is this near is in the store: kilometres, as a text that may hold nothing or no number. */
  storeRadiusKm: string
  /** Who is this near can order ahead. */
  routeRadiusKm: string
}

export type StoreStation = {
  /** Codes of what it offers. */
  services: string[]
  stores: StationStore[]
  /** How far away the person is; 0 as long as nobody knows. */
  metres?: number
}

const delivery = '992'

const isWithin = (radiusKm: string | undefined, metres = 0) => !!radiusKm?.trim() && metres <= Number(radiusKm) * 1000

/** Only a station's first store counts, here and everywhere. */
export const stationsWithinStoreRadius = <Station extends StoreStation>(stations: Station[]): Station[] =>
  stations.filter(({stores, metres}) => isWithin(stores[0]?.storeRadiusKm, metres))

export const stationsWithinRouteRadius = <Station extends StoreStation>(stations: Station[]): Station[] =>
  stations.filter(({stores, metres}) => isWithin(stores[0]?.routeRadiusKm, metres))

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
