import type {Call, Feature} from '../server/feature'
import {gift} from './gift'
import {island, islandCodes} from './island'
import {live} from './live'
import {placePumps} from './pumps'
import {sales} from './sales'

export {livePlaces, type Enrolment} from './live'
export {recordPurchase} from './purchase'
export {offerSale, type OpenSale} from './sales'

declare module '../server/users' {
  interface User {
    /** The user may pay an attendant instead of paying in the app. */
    paysAttendants: boolean
  }
}

const forecourt: Feature = {
  open: {'GET local codes': listCodes},
  newUser: () => ({paysAttendants: true}),
  userRecord: ({user}) => ({pagoAtendedor: user.paysAttendants}),
  seed(world) {
    world.pumps = placePumps()
    world.people.diego.paysAttendants = false
  },
}

export default [sales, live, forecourt, gift, island]

/** Returns the codes that can be typed into the scanner. */
function listCodes({world}: Call) {
  const pumps = world.pumps.map(({code, station, state, about}) => ({code, at: station.name, about, state}))
  return {pumps, islands: islandCodes()}
}
