import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {MapCamera} from '@/design/map/MapCamera'
import {UserLocation} from '@/design/map/UserLocation'
import {resultOf} from '@/network/operation'
import {fetchStationDirectory} from '@/network/stationDirectory'
import {position, santiago, type Place} from '@/platform/position'
import {perUser} from '@/session/perUser'
import {distanceKm} from '@/values/distance'
import {findByName} from '@/values/findByName'
import {plainWords} from '@/values/inputChecks'
import {list, optional, real, record, text} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'

export type CarPark = Place & {
  /** Name and place, because several car parks may have the same name. */
  id: string
  name: string
  /** Decides the picture. */
  mallCode: string | undefined
  address: string
  /** Distance from the user, or from the centre of Santiago while their location is unknown. */
  km: number
}

const readCarParks = list(record({CodEs: text, DesCop: optional(text), Latitud: real, Longitud: real, Direccion: text}))

const markers: Record<string, string> = {
  MallCurico: 'marker_parking_mall_curico',
  MallCentro: 'marker_parking_mall_centro',
  MallMarina: 'marker_parking_mall_marina',
}

/** Zoom from which on the map follows the user. */
const streetZoom = 15

/** The map of the partners' car parks. */
class ParkingMap {
  readonly known = new Loadable(fetchCarParks)
  readonly camera = new MapCamera(position.latest ?? santiago)
  readonly place = new UserLocation(this.camera, {
    show: place => this.camera.centre(place),
    goesAlong: () => !this.chosen && (this.camera.view?.zoom ?? 0) >= streetZoom,
  })
  /** The car park whose sheet is open. */
  chosen: string | undefined = undefined

  constructor() {
    makeAutoObservable(this, {known: false, camera: false, place: false}, {autoBind: true})
  }

  choose(id?: string) {
    this.chosen = id
  }

  /** Nearest first. */
  get carParks(): CarPark[] {
    const {centre} = this.place
    return (this.known.value ?? [])
      .map(place => ({...place, km: distanceKm(place, centre)}))
      .sort((a, b) => a.km - b.km)
  }

  get pins() {
    return this.carParks.map(({id, name, latitude, longitude, mallCode}) => ({
      id,
      latitude,
      longitude,
      label: name,
      picture: `${markers[mallCode ?? ''] ?? 'marker_parking_mall_plaza'}.png`,
    }))
  }

  /** Searches names and addresses, without the signs that the search field drops. */
  find(words: string): CarPark[] {
    const typeable = (text: string) => Array.from(text).filter(sign => plainWords.test(sign))
    return findByName(words, this.carParks, ({name, address}) => typeable(`${name}\n${address}`).join(''))
  }
}

async function fetchCarParks(): Promise<Omit<CarPark, 'km'>[] | undefined> {
  const document = resultOf(await fetchStationDirectory('parking'))
  if (!document) return undefined
  const carParks = readCarParks(document.Estaciones).map(row => ({
    id: [row.CodEs, row.Latitud, row.Longitud].join(' '),
    name: row.CodEs,
    mallCode: row.DesCop,
    address: row.Direccion,
    latitude: row.Latitud,
    longitude: row.Longitud,
  }))
  return withoutRepetitions(carParks, ({id}) => id)
}

export const parkingMap = perUser(() => new ParkingMap())
