import type {MapMarker} from '../../../design/map/mapProps'
import {availabilityColor} from '../cards/connectors'
import {ownCompany, petrobras, type AnyStation} from '../data'

const companies: Record<number, string> = {
  [ownCompany]: 'pin_orvel_station',
  [petrobras]: 'pin_petrobras',
  3: 'pin_shell',
  4: 'pin_aramco',
  84: 'pin_enex',
}

function pinOf({world, company}: AnyStation) {
  if (world === 'food') return company === ownCompany ? 'pin_tindra' : undefined
  if (world === 'electromobility') return company === petrobras ? undefined : companies[company ?? ownCompany]
  return companies[company ?? 0]
}

export function markerOf(station: AnyStation): MapMarker {
  const {pinCode, latitude, longitude, name, outOfService} = station
  const availability = station.world === 'electromobility' ? station.availability : undefined
  return {
    id: String(pinCode),
    latitude,
    longitude,
    label: name,
    picture: `${pinOf(station) ?? 'pin_generic_station'}${outOfService ? '_disabled' : ''}.png`,
    isOff: outOfService,
    badge: availability && {text: String(availability.count), color: availabilityColor(availability.status)},
  }
}
