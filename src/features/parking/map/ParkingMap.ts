import {makeAutoObservable, runInAction} from 'mobx'
import {MapCamera} from '../../../design/map/MapCamera'
import {decodeCompressedPayload} from '../../../network/compressedPayload'
import {AppConfig, paths} from '../../../network/endpoints'
import {sendSignedPost} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import {position, type Place} from '../../../platform/position'
import {perUser} from '../../../session/perUser'
import {distanceKm} from '../../../values/distance'
import {foldDiacritics} from '../../../values/foldDiacritics'
import {list, map, real, record, text} from '../../../values/records'

export type CarPark = Place & {
  name: string
  /** Tells its picture. */
  mallCode: string
  address: string
  /** From where the person is, or from the middle of Santiago. */
  km: number
}

const santiago = {latitude: -33.437799, longitude: -70.650429}

const readCarParks = list(record({CodEs: text, DesCop: text, Latitud: real, Longitud: real, Direccion: text}))

const folded = (words: string) => foldDiacritics(words.toLowerCase())

const markers: Record<string, string> = {
  MallCurico: 'marker_parking_mall_curico',
  MallCentro: 'marker_parking_mall_centro',
  MallMarina: 'marker_parking_mall_marina',
}

/** Partner car parks around the person. */
class ParkingMap {
  place: Place | undefined = undefined
  readonly camera = new MapCamera(santiago, 12)
  private known: Omit<CarPark, 'km'>[] = []

  constructor() {
    makeAutoObservable(this, {camera: false}, {autoBind: true})
  }

  /** Nearest first. */
  get carParks(): CarPark[] {
    const from = this.place ?? santiago
    return this.known.map(place => ({...place, km: distanceKm(place, from)})).sort((a, b) => a.km - b.km)
  }

  get pins() {
    return this.carParks.map(({name, latitude, longitude, mallCode}) => ({
      id: name,
      latitude,
      longitude,
      label: name,
      picture: `${markers[mallCode] ?? 'marker_parking_mall_plaza'}.png`,
    }))
  }

  /** By name or address. */
  find(words: string): CarPark[] {
    return this.carParks.filter(({name, address}) => [name, address].some(line => folded(line).includes(folded(words))))
  }

  async load() {
    const place = await position.recall()
    runInAction(() => (this.place = place))
    const {hasError, jsonResponse} = await sendSignedPost(
      `${paths.stations}?mapa=estacionamiento`,
      {},
      {method: 'GET', baseUrl: AppConfig.endpoints.peopleBase, checkStatus: false, showLoader: false},
    )
    if (hasError || jsonResponse.statusCode !== '200') return
    try {
      const {codigoRespuesta, payload} = map(jsonResponse.data)
      if (codigoRespuesta !== 1) return
      const {Estaciones} = JSON.parse(decodeCompressedPayload(text(payload))) as {Estaciones: unknown}
      const known = readCarParks(Estaciones).map(row => ({
        name: row.CodEs,
        mallCode: row.DesCop,
        address: row.Direccion,
        latitude: row.Latitud,
        longitude: row.Longitud,
      }))
      runInAction(() => (this.known = known))
    } catch (error) {
      log.error('Exception message => ', error)
    }
  }

  /** Distances go along with the person until the result is called. */
  follow() {
    return position.follow(place => runInAction(() => (this.place = place)))
  }

  /** Looks anew, and shows the streets around the person. */
  async locate() {
    if ((await position.permission()) !== 'granted' && (await position.request()) !== 'granted') return
    const place = (await position.find()) ?? (await position.recall())
    if (!place) return
    runInAction(() => (this.place = place))
    this.camera.moveTo(place, 15)
  }
}

export const parkingMap = perUser(() => new ParkingMap())
