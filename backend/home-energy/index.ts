import {text} from '../../src/values/records'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'

interface Home {
  id: string
  name: string
  display_name: string | null
  address: string
  timezone: string
  created_at: number
  is_favorite: boolean
}

/** Panels on somebody's roof; the code stands on the device. */
interface Installation {
  code: string
  address: string
  /** The device tells nothing during its first day. */
  isReady: boolean
}

declare module '../server/users' {
  interface User {
    homes: Home[]
  }
}

const installations: Installation[] = [
  {code: 'F10000001', address: 'Los Alerces 1420, Ñuñoa', isReady: true},
  {code: 'F10000002', address: 'Camino del Alba 98, Concón', isReady: true},
  {code: 'F10000003', address: 'Las Araucarias 77, Temuco', isReady: false},
]

const toHome = ({code, address}: Installation, at: number): Home => ({
  id: `hogar-${code}`,
  name: `Helvo ${code}`,
  display_name: null,
  address,
  timezone: 'America/Santiago',
  created_at: at,
  is_favorite: false,
})

export default {
  user: {
    'GET energy locations': ({user}) => answer(user.homes),
    'POST energy location-codes/execute': registerHome,
  },
  newUser: () => ({homes: []}),
  seed({people: {ana}, clock}) {
    const home = toHome(installations[0]!, clock.now() - 60 * day)
    ana.homes = [{...home, display_name: 'Mi casa', is_favorite: true}]
  },
} satisfies Feature

const answer = (data: object) => ({statusCode: '200', data})

const refuse = (reason: string, message: string) => ({statusCode: '422', errors: [{field: 'code', reason, message}]})

function registerHome({user, world, read, now}: UserCall) {
  const {code} = read({code: text})
  const installation = installations.find(candidate => candidate.code === code)
  if (!installation) return refuse('INVALID_CODE', 'Este código no existe.')
  const home = toHome(installation, now())
  const isTaken = world.users.all().some(({homes}) => homes.some(({id}) => id === home.id))
  if (isTaken) return refuse('ALREADY_REGISTERED', 'Esta ubicación ya está registrada.')
  if (!installation.isReady) return refuse('NOT_READY', 'El dispositivo todavía no envía datos.')
  user.homes.push(home)
  return answer(home)
}
