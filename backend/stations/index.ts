/*
 * Answers the calls of the map: the catalogue, the present state of connectors, the details of
 * chargers, the user's favourites and the neighbourhood. The route table leads each call to one of
 * four functions, which read the sites and compute states for the time of the call. Favourites are
 * the only thing stored; `takeFavourites` writes them to the user and `getStations` returns them
 * with the catalogue.
 */
import {list, text, whole} from '@/values/records'
import {accepted} from '../server/answers'
import {signedOver, type Answer, type Feature, type UserCall} from '../server/feature'
import {mapData, pack, tellConnector} from './catalogue'
import {stateOf} from './connectorStates'
import {neighbourhood, parkingPlaces} from './neighbourhood'
import {sites, type Charger} from './sites'

declare module '../server/users' {
  interface User {
    /** Codes of sites. */
    favouriteStations: number[]
  }
}

export default {
  user: {
    'GET map mapa/pines': signedOver(() => '{}', getStations),
    'POST map mapa/pines': getStations,
    'POST map mapa/ficha': getChargers,
    'POST map mapa/favoritos': takeFavourites,
    // Only the signature shows whether the app wants the stations of other companies, too.
    'GET people telefono/personas/mapaestaciones': signedOver(
      () => ['{"edsCompetencia":1}', '{"edsCompetencia":0}', '{}'],
      getNeighbourhood,
    ),
  },
  newUser: () => ({favouriteStations: []}),
  // Needs `ana` to exist already, which holds because `createWorld` settles the people before it
  // seeds the features.
  seed({people: {ana}}) {
    const ours = sites.filter(({company, city}) => company === 1 && ['Providencia', 'Ñuñoa'].includes(city))
    ana.favouriteStations = ours.slice(0, 3).map(({code}) => code)
  },
} satisfies Feature

function getStations({query, user, now}: UserCall): Answer {
  // The catalogue asks for a refresh every 60 seconds with `mundo=Electromovilidad`. That call
  // gets only codes, prices and states of connectors; any other gets the whole catalogue.
  if (query.mundo !== 'Electromovilidad') {
    return accepted({mapa: pack(mapData(now())), favoritos: user.favouriteStations})
  }
  const stations = sites.filter(({chargers}) => chargers.length)
  const states = stations.map(({code, chargers}) => ({
    codigo: code,
    productos: chargers.map(({id, connectors}) => ({
      cargadorId: id,
      conectores: connectors.map(connector => ({
        codigo: connector.code,
        precio: connector.price,
        estado: stateOf(connector, now()),
      })),
    })),
  }))
  return accepted({conectores: pack(states)})
}

function getChargers({read, now}: UserCall): Answer {
  const {cargadoresId} = read({cargadoresId: list(text)})
  // The first site that has one of the chargers decides, and requested ids from other sites are
  // left out of the answer. An empty list matches no site and ends in the 404.
  const station = sites.find(({chargers}) => chargers.some(({id}) => cargadoresId.includes(id)))
  if (!station) return {statusCode: '404', exitCode: 'U422', userMessage: 'No encontramos estos cargadores.'}
  const chargers = station.chargers.filter(({id}) => cargadoresId.includes(id))
  return {
    statusCode: '200',
    exitCode: 'S000',
    data: [{codigo: station.code, productos: chargers.map(charger => chargerNow(charger, now()))}],
  }
}

/**
 * Optional facts are left out when unknown. The comparison with undefined matters, because a floor
 * or limit of 0 must still be told.
 */
const chargerNow = ({id, floor, limit, isShared, connectors}: Charger, now: number) => ({
  cargadorId: id,
  conectores: connectors.map(connector => ({
    ...tellConnector(connector, now),
    potencia: `${connector.kilowatts} kW`,
    ...(limit !== undefined && {limiteCarga: limit}),
    ...(isShared && {cargaSimultanea: false}),
    ...(floor !== undefined && {piso: floor}),
  })),
})

/** Replaces the user's favourites. */
function takeFavourites({read, user}: UserCall): Answer {
  const {favoritos} = read({favoritos: list(whole)})
  // Duplicates and codes that belong to no site are dropped: if 9 is no site, 7, 7, 9 leaves only
  // 7. An empty list removes all favourites.
  user.favouriteStations = [...new Set(favoritos)].filter(code => sites.some(site => site.code === code))
  return accepted({}, 'OK')
}

function getNeighbourhood({query}: UserCall): Answer {
  // The parking map ignores `filtros`; only the neighbourhood is narrowed by it.
  const payload = pack(query.mapa === 'estacionamiento' ? parkingPlaces() : neighbourhood(query.filtros))
  return accepted({codigoRespuesta: 1, payload})
}
