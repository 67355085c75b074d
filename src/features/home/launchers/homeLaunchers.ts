import {userDataState} from '@/session/appState'
import {appRemoteSettings} from '@/session/remoteSettings'
import {findButton, services} from './services'

/** Id of the tile that opens the sheet with all services. */
export const allServices = 'launcher_ver_todos'

const defaultCards = ['orvelPay_acceso', 'cuponesBrio_acceso']
const defaultTiles = [
  'tindra_acceso',
  'nimboTracking_acceso',
  'catalogoBrio_acceso',
  'misionesBrio_acceso',
  'parking_acceso',
  'pagoServicios_acceso',
  'remesas_acceso',
  'zez_acceso',
]

const configured = (list: 'btn_two' | 'btn_full') =>
  appRemoteSettings.launcherButtons.flatMap(group => group[list]).map(({id_btn}) => id_btn)

/** Returns the two large cards: the configured ones, or the default ones when fewer than two are configured. */
export function homeCards(): string[] {
  const known = configured('btn_two').filter(id => services[id]?.line)
  const missing = known.length === 2 ? [] : defaultCards.filter(id => !known.includes(id))
  return [...known, ...missing].slice(0, 2)
}

/** Returns the row of small tiles. */
export function homeTiles(): string[] {
  const known = configured('btn_full').filter(
    id => id === allServices || (services[id] && id !== 'catalogoBrio2_acceso'),
  )
  return known.length ? known : defaultTiles
}

export function isNewOnHome(id: string, place: 'card' | 'tile'): boolean {
  if (place === 'card') {
    if (id === 'orvelPay_acceso') return userDataState.current.usuario.estadoBilletera === 'none'
    return !!findButton(appRemoteSettings.launcherButtons, 'btn_two', id)?.badget
  }
  const decisive = id === allServices ? 'catalogoBrio_acceso' : id
  return !!findButton(appRemoteSettings.launcherButtons, 'btn_full', decisive)?.badget
}
