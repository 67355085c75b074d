/*
 * Turns a station into the marker that the map draws. `pinOf` builds the picture's name from
 * world, company and service state, and chargers also get a badge with their availability.
 */
import type {MapMarker} from '@/design/map/mapProps'
import {availabilityColor} from '../cards/connectors'
import {ownCompany, petrobras, type AnyStation} from '../data'

/**
 * Parts of picture names by company code. Companies without an entry get a generic pin.
 */
const companies: Record<number, string> = {
  [ownCompany]: 'orvel',
  3: 'shell',
  4: 'aramco',
  84: 'enex',
}

/** When the company is unknown, chargers count as Orvel's and fuel stations as another company's. */
function pinOf({world, company, outOfService}: AnyStation) {
  const off = outOfService ? '_disabled' : ''
  if (world === 'electromobility') {
    // Chargers out of service share one pin. Otherwise code 3 gives `pin_shell_charger`.
    return outOfService ? 'pin_charger_disabled' : `pin_${companies[company ?? ownCompany] ?? 'generic'}_charger`
  }
  if (company === petrobras && world === 'gasStation') return `pin_petrobras${off}`
  if (world === 'food') return (company === ownCompany ? 'pin_tindra' : 'pin_generic_station') + off
  // Code 84 out of service gives `pin_enex_disabled`.
  return (company === ownCompany ? 'pin_orvel_station' : `pin_${companies[company ?? 0] ?? 'generic_station'}`) + off
}

export function markerOf(station: AnyStation): MapMarker {
  const {pinCode, latitude, longitude, name, outOfService} = station
  // Without an availability the marker has no badge.
  const availability = station.world === 'electromobility' ? station.availability : undefined
  return {
    id: String(pinCode),
    latitude,
    longitude,
    label: name,
    picture: `${pinOf(station)}.png`,
    isOff: outOfService,
    badge: availability && {text: String(availability.count), color: availabilityColor(availability.status)},
  }
}
