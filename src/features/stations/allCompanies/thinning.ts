import type {MapStation} from './mapStations'

const isOwn = ({company}: MapStation) => company === 'ORVEL'

function fewOfEach(stations: MapStation[], groupOf: (station: MapStation) => string | undefined, most: number) {
  const counts = new Map<string | undefined, number>()
  return stations.filter(station => {
    const count = (counts.get(groupOf(station)) ?? 0) + 1
    counts.set(groupOf(station), count)
    return count <= most
  })
}

/**
 * Returns the stations to show at a zoom: for the country some of Orvel's in each region, then one in each commune, and
 * all stations at street level.
 */
export function selectVisibleStations(stations: MapStation[], zoom: number): MapStation[] {
  const rounded = Math.round(zoom)
  if (rounded > 13) return stations
  const own = stations.filter(isOwn)
  return rounded > 9
    ? fewOfEach(own, ({communeCode}) => communeCode, 1)
    : fewOfEach(own, ({regionCode}) => regionCode, 4)
}
