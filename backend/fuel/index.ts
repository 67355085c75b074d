import type {Call, Feature} from '../server/feature'
import {gift} from './gift'
import {island, islandCodes} from './island'
import {live} from './live'
import {placePumps} from './pumps'
import {sales} from './sales'

export {enrolments, type Enrolment} from './live'
export {offerSale, type OpenSale} from './sales'

const forecourt: Feature = {
  open: {'GET local codes': listCodes},
  seed: world => void (world.pumps = placePumps()),
}

export default [sales, live, forecourt, gift, island]

/** What can be scanned, or typed into the scanner. */
function listCodes({world}: Call) {
  const pumps = world.pumps.map(({code, station, state, about}) => ({code, at: station.name, about, state}))
  return {pumps, islands: islandCodes()}
}
