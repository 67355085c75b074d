/*
 * Lets users register homes with solar panels, name them and read their current values. The
 * installations are a fixed list; registering one adds a home to the user, and its id, made from
 * the code, is the link back to the installation. Readings aren't stored but calculated for the
 * moment of the request, and then shaped into one record per device.
 */
import {flag, text} from '@/values/records'
import {HttpError} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {measure} from './readings'

interface Home {
  id: string
  name: string
  display_name: string | null
  address: string
  timezone: string
  created_at: number
  is_favorite: boolean
}

/** A home with solar panels. `code` is printed on their device. */
interface Installation {
  code: string
  address: string
  hasBattery: boolean
  /** New devices can't be registered during their first day. */
  isReady: boolean
}

/**
 * Adds the field to the shared user type. `newUser` below supplies its first value, so handlers
 * can rely on an array being there.
 */
declare module '../server/users' {
  interface User {
    homes: Home[]
  }
}

const installations: Installation[] = [
  {code: 'F10000001', address: 'Los Alerces 1420, Ñuñoa', hasBattery: true, isReady: true},
  {code: 'F10000002', address: 'Camino del Alba 98, Concón', hasBattery: false, isReady: true},
  {code: 'F10000003', address: 'Las Araucarias 77, Temuco', hasBattery: true, isReady: false},
]

/**
 * One code gives one id. Registration uses this to see whether a home is taken, and the readings
 * to find the installation again.
 */
const homeId = ({code}: Installation) => `hogar-${code}`

const toHome = (installation: Installation, at: number): Home => ({
  id: homeId(installation),
  name: `Helvo ${installation.code}`,
  display_name: null,
  address: installation.address,
  timezone: 'America/Santiago',
  created_at: at,
  is_favorite: false,
})

export default {
  user: {
    'GET energy locations': ({user}) => answer(user.homes),
    'PATCH energy locations/:id': nameHome,
    'GET energy readings/locations/:id/current': getReadings,
    'POST energy location-codes/execute': registerHome,
  },
  newUser: () => ({homes: []}),
  // The seeded user owns the first installation, so its code is refused to everyone as already
  // registered.
  seed({people: {ana}, clock}) {
    const home = toHome(installations[0]!, clock.now() - 60 * day)
    ana.homes = [{...home, display_name: 'Mi casa', is_favorite: true}]
  },
} satisfies Feature

const answer = (data: object) => ({statusCode: '200', data})

/**
 * Refusals are returned, not thrown, so the client gets the reason in the same kind of body as a
 * success.
 */
const refuse = (reason: string, message: string) => ({statusCode: '422', errors: [{field: 'code', reason, message}]})

function registerHome({user, world, read, now}: UserCall) {
  const {code} = read({code: text})
  const installation = installations.find(candidate => candidate.code === code)
  if (!installation) return refuse('INVALID_CODE', 'Este código no existe.')
  const home = toHome(installation, now())
  // Looks through the homes of all users, the caller's included, so registering twice is refused
  // as well. The function never waits between this check and the `push`, so two requests can't
  // both get the same home.
  const isTaken = world.users.all().some(({homes}) => homes.some(({id}) => id === home.id))
  if (isTaken) return refuse('ALREADY_REGISTERED', 'Esta ubicación ya está registrada.')
  if (!installation.isReady) return refuse('NOT_READY', 'El dispositivo todavía no envía datos.')
  user.homes.push(home)
  return answer(home)
}

function homeOf({user, params}: UserCall) {
  // Searches only the caller's homes. Another user's home gives a 404, just like one that doesn't
  // exist.
  const home = user.homes.find(({id}) => id === params.id)
  if (!home) throw new HttpError(404)
  return home
}

/** Changes a home's name, and whether it is the favourite. Only one home can be. */
function nameHome(call: UserCall) {
  const {display_name, is_favorite} = call.read({display_name: text, is_favorite: flag})
  // Comes before the favourites are cleared, so a request for an unknown home changes nothing.
  const home = homeOf(call)
  // Clears all homes, this one too; the next line sets it again. Without `is_favorite` the others
  // stay as they are, and there may be no favourite at all.
  if (is_favorite) for (const other of call.user.homes) other.is_favorite = false
  Object.assign(home, {display_name, is_favorite})
  return answer(home)
}

function getReadings(call: UserCall) {
  const home = homeOf(call)
  // Never missing as long as homes are made by `toHome` from a listed installation. Removing one
  // from the list would break this for its owners.
  const {code, hasBattery} = installations.find(installation => homeId(installation) === home.id)!
  // Read once, so that the ids, the timestamps and the measured values all belong to the same
  // moment.
  const at = call.now()
  const {power, energy, charge} = measure(at, hasBattery)
  const reading = (source: string, measured: object) => [
    {
      id: `${home.id}-${source}-${at}`,
      location_id: home.id,
      device_provider_id: 'helvo',
      device_id: `${home.id}-${source}`,
      device_external_id: code,
      source_id: source,
      type: 'CURRENT',
      ...Object.fromEntries(
        ['timestamp', 'local_timestamp', 'created_at', 'updated_at'].map(key => [key, Math.floor(at / 1000)]),
      ),
      ...measured,
    },
  ]
  // Each device has a list with a single reading. Spreading `false` adds nothing, so a home
  // without a battery has no `BATTERY` key.
  return answer({
    SOLAR_PANELS: reading('panels', {power_active: power.solar, energy_from_source: energy.solar}),
    HOUSE: reading('house', {power_active: power.house, energy_to_source: energy.house}),
    GRID: reading('grid', {
      power_active: power.grid,
      energy_from_source: energy.imported,
      energy_to_source: energy.exported,
    }),
    ...(hasBattery && {BATTERY: reading('battery', {power_active: power.battery, meta_state_of_charge: charge})}),
  })
}
