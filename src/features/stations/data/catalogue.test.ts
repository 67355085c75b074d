/*
 * Exercises the station catalogue from download to query, against an in-memory SQLite database and
 * a simulated back end. Before each test the same five sites are loaded through initDBs, with
 * sites 3 and 4 as favourites, so a test starts from a stored catalogue and checks what a further
 * response, a choice or a sign-out does to it. The variable answer is read when a request arrives,
 * so a test replaces it first and then calls initDBs again. Tests about overlapping requests use
 * slowBackEnd, which holds each response until the test releases it.
 */
import Database from 'better-sqlite3'
import {beforeEach, expect, onTestFinished, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {memoryDatabase} from '@test/database'
import {business, catalogue, packed, pin} from '@test/mapCatalogue'
import {dropUser} from '@/session/perUser'
import type {ElectroAdvancedFilter, FuelAdvancedFilter} from './stationRecords'

const file = new Database(':memory:')
// Vitest moves this call above the imports. That works because file is read only when openDatabase
// is called, not when the mock is registered.
vi.mock('@/platform/storage/database', () => ({
  openDatabase: async () => memoryDatabase(file),
  leaveDatabase: async () => {},
}))

const stations = await import('./catalogue')
const {chargersUpdated, favoriteChanged} = await import('./changes')

const from = {latitude: -33.44, longitude: -70.65}
const fuelWorld = {code: 1, name: 'Combustible', businessCodes: [1]}
const chargingWorld = {code: 3, name: 'Ambrel', businessCodes: [3]}

const gas93 = {codigo: 1, nombre: 'Gasolina 93', precio: 1249}
const gas95 = {codigo: 2, nombre: 'Gasolina 95', precio: 1298}

const connector = (codigo: number, tipo: number, potencia: number, estado = 'Libre') => {
  const usual = {nombre: 'Conector', precio: 299, presenciaCable: true}
  return {...usual, codigo, tipo, estado, potencia}
}
const charging = (...conectores: object[]) => business(3, {productos: [{cargadorId: 'C1', conectores}]})

/**
 * Site 5 sells the same fuel as 1 and 3, but under business 2, so queries for business 1 must
 * leave it out. Site 3 has both businesses. It stands before site 1 here, while the queries are
 * expected to return 1 first, so the order of the results can't come from the order of arrival.
 */
const pines = [
  pin(3, [business(1, {productos: [gas93], servicios: [5, 4], convenios: [12]}), charging(connector(31, 1, 3))]),
  pin(1, [business(1, {productos: [gas93, gas95], servicios: [5], compania: 3})], {orientacion: 2}),
  pin(2, [charging(connector(21, 2, 1, 'En uso'), connector(22, 1, 1, 'En uso'))], {orientacion: 1}),
  pin(4, [charging(connector(41, 1, 1, 'Inactivo'), connector(42, 2, 3))]),
  pin(5, [business(2, {productos: [gas93]})]),
]

/** The back end's next response. */
let answer: object
const connectorNews = [
  {codigo: 2, productos: [{cargadorId: 'C1', conectores: [{codigo: 21, precio: 350, estado: 'Libre'}, {codigo: 22}]}]},
]

beforeEach(async () => {
  // One code is text and the other a number; the tests expect both to count as favourites.
  answer = {mapa: packed(catalogue(pines)), favoritos: ['3', 4]}
  // Both requests go to pines; the one for connector states is recognised by its parameter mundo.
  backEnd({pines: ({query}) => (query.mundo ? {conectores: packed(connectorNews)} : answer)})
  await stations.initDBs()
})

const codes = (found: {pinCode: number}[]) => found.map(({pinCode}) => pinCode)

test('a station has all data for its card', async () => {
  const [, station] = await stations.getFuelStations({world: fuelWorld, from, fuelCode: 1})
  expect(station).toMatchObject({
    world: 'gasStation',
    pinCode: 3,
    address: 'Calle 3',
    distance: 3.3,
    schedule: {fullTime: true},
    isFavorite: true,
    productPrices: [1249],
    services: [{name: 'Cajero'}, {name: 'Baños'}],
    agreements: [{code: 12, name: 'Taxis'}],
  })
})

// Gasolina 95 is sold at site 1 alone, and onlyOwn leaves out site 1, which has company 3. Several
// services must all be present: 5 is at both sites, 5 together with 4 only at site 3. Site 4 is a
// favourite, too, but sells no fuel, so favourites gives just 3.
test.each<[string, number, FuelAdvancedFilter | undefined, number[]]>([
  ['all that sell the fuel', 1, undefined, [1, 3]],
  ['none that does not', 2, undefined, [1]],
  ['our own', 1, {onlyOwn: true}, [3]],
  ['one service', 1, {services: [5]}, [1, 3]],
  ['both services', 1, {services: [5, 4]}, [3]],
  ['an agreement', 1, {agreements: [12]}, [3]],
  ['a side of the road', 1, {orientation: 2}, [1]],
  ['favourites', 1, {favourites: true}, [3]],
])('fuel: %s', async (_, fuelCode, filter, expected) => {
  expect(codes(await stations.getFuelStations({world: fuelWorld, from, fuelCode, filter}))).toEqual(expected)
})

// No filter differs from an empty one: a filter without anyStatus demands a free connector, which
// drops site 2, where both are in use. All conditions must meet in one connector. Site 4 has type
// 1 with power 1 and type 2 with power 3, so type 1 with power 3 finds only site 3. Its free
// connector is of type 2, so it doesn't count as a free one of type 1 either.
test.each<[string, number[], ElectroAdvancedFilter | undefined, number[]]>([
  ['every charger', [], undefined, [2, 3, 4]],
  ['those with a wanted connector', [2], undefined, [2, 4]],
  ['a filter shows only where one is free', [], {}, [3, 4]],
  ['or all', [], {anyStatus: true}, [2, 3, 4]],
  ['type and power of one and the same connector', [], {connectorTypes: [1], powers: [3], anyStatus: true}, [3]],
  ['a wanted connector that is free itself', [], {connectorTypes: [1]}, [3]],
  ['on a motorway', [], {highway: true, anyStatus: true}, [2]],
])('charging: %s', async (_, connectorTypes, filter, expected) => {
  expect(codes(await stations.getElectroStations({world: chargingWorld, from, connectorTypes, filter}))).toEqual(
    expected,
  )
})

test('a free connector without price, power or opening hours is shown as free', async () => {
  const unpriced = {...connector(91, 1, 1), precio: null, potencia: undefined}
  const site = business(3, {productos: [{cargadorId: 'C1', conectores: [unpriced]}], horario: undefined})
  answer = {mapa: packed(catalogue([pin(9, [site])]))}
  await stations.initDBs()
  const [station] = await stations.getElectroStations({world: chargingWorld, from, connectorTypes: [1], filter: {}})
  expect(station?.chargers[0]?.connectors).toEqual([{type: 'ccs2', price: undefined, status: 'available'}])
})

test('new connector states only change the values that they contain', async () => {
  await stations.refreshChargerStates()
  const [station] = await stations.getElectroStations({world: chargingWorld, from, connectorTypes: []})
  expect(station?.chargers[0]?.connectors).toEqual([
    {type: 'chademo', price: 350, status: 'available'},
    {type: 'ccs2', price: 299, status: 'inUse'},
  ])
  expect(station?.availability).toEqual({status: 'available', count: 1})
})

test('the next user of the phone gets a catalogue of their own, even while the former one waits for theirs', async () => {
  // This request never ends. If the call after dropUser waited for the first one, the test would
  // time out.
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  void stations.initDBs()
  dropUser()
  backEnd({pines: () => answer})
  expect(await stations.initDBs()).toBe('same')
})

test.each([
  ['a document without its lists', {mapa: packed({mundos: []})}],
  ['empty', {}],
])('the stored catalogue is kept when the response is %s', async (_, broken) => {
  answer = broken
  expect(await stations.initDBs()).toBe('none')
  expect(codes(await stations.getFuelStations({world: fuelWorld, from, fuelCode: 1}))).toEqual([1, 3])
  expect(await stations.getWorlds()).toHaveLength(2)
})

test('an unreadable or repeated entry affects neither the others nor the stored stations', async () => {
  const odd = {codigo: 'x'}
  const [first, ...others] = pines
  // Site 9 has two unreadable parts beside one good fuel and is sent twice below; it must appear
  // once.
  const mixed = pin(9, [business(1, {productos: [odd, gas93]}), odd])
  const {servicios, comunas} = catalogue([])
  const lists = {servicios: [odd, ...servicios, ...servicios], comunas: [...comunas, ...comunas]}
  answer = {mapa: packed(catalogue([first!, odd, mixed, mixed, ...others], lists))}
  const kept = async () => codes(await stations.getFuelStations({world: fuelWorld, from, fuelCode: 1}))
  await stations.initDBs()
  expect(await kept()).toEqual([1, 3, 9])
  // With no readable site at all the stored ones stay, instead of giving way to an empty
  // catalogue.
  answer = {mapa: packed(catalogue([odd]))}
  await stations.initDBs()
  expect(await kept()).toEqual([1, 3, 9])
})

test('with the same catalogue again only the favourites change', async () => {
  answer = {mapa: packed(catalogue(pines)), favoritos: [1]}
  const heard = vi.fn()
  favoriteChanged.add(heard)
  expect(await stations.initDBs()).toBe('changed')
  const found = await stations.getFuelStations({world: fuelWorld, from, fuelCode: 1})
  expect(found.map(({isFavorite}) => isFavorite)).toEqual([true, false])
  expect(await stations.initDBs()).toBe('same')
  // An open page of a station shows them, too.
  expect(heard.mock.calls.flat()).toContainEqual({pinCode: 1, isFavorite: true})
})

test('tables that hardly ever change are written only when their number of rows differs', async () => {
  const communes = () => file.prepare('select name from communes_entity').pluck().all()
  const comunas = [{nombre: 'Macul', codigo: 1}]
  // Two communes arrive where two are stored, so the number is the same and the old names stay.
  // The single commune sent afterwards differs from two and is written.
  answer = {mapa: packed(catalogue(pines, {comunas: [...comunas, {nombre: 'Renca', codigo: 2}]}))}
  await stations.initDBs()
  expect(communes()).toEqual(['Santiago', 'Ñuñoa'])
  answer = {mapa: packed(catalogue(pines, {comunas}))}
  await stations.initDBs()
  expect(communes()).toEqual(['Macul'])
})

test('the chosen fuel and sort order are stored independently, and survive a new catalogue', async () => {
  expect(await stations.getQuickFilterSortPreference(1)).toEqual({products: [1], sort: 'Cercanía'})
  // Each call contains one half of the preference. A save that replaced the whole entry would lose
  // product 2 when the sort order is stored.
  await stations.saveQuickFilterSortPreference(1, {products: [2]})
  await stations.saveQuickFilterSortPreference(1, {sort: 'Precio'})
  await stations.initDBs()
  expect(await stations.getQuickFilterSortPreference(1)).toEqual({products: [2], sort: 'Precio'})
})

test('a sign-out removes favourites, choices and searches', async () => {
  await stations.saveQuickFilterSortPreference(1, {products: [2]})
  await stations.insertHistory('Plaza Ñuñoa', from)
  await stations.forgetPersonalData()
  expect(await stations.countFavorites(1)).toBe(0)
  expect((await stations.getQuickFilterSortPreference(1)).products).toEqual([1])
  expect(await stations.searchHistory(from)).toEqual([])
  expect(await stations.getWorlds()).toHaveLength(2)
})

test('a favourite is saved with the whole list, including changes from another phone', async () => {
  const heard = vi.fn()
  favoriteChanged.add(heard)
  backEnd({pines: () => answer, favoritos: () => ({})})
  expect(await stations.setStationFavorite(1, true)).toBe('failed')
  expect([await stations.countFavorites(1), await stations.countFavorites(3)]).toEqual([1, 2])
  expect(heard).not.toHaveBeenCalled()

  const {answer: tell, sent} = slowBackEnd()
  const saved = stations.setStationFavorite(1, true)
  // Another phone has removed 3 and added 5. The request must build on this list, which gives 4, 5
  // and 1, and not on the stored 3 and 4.
  await tell('pines', {favoritos: [4, 5]})
  await tell('favoritos')
  expect(await saved).toBe('saved')
  expect(sent).toEqual([{favoritos: [4, 5, 1]}])
  expect([await stations.countFavorites(1), await stations.countFavorites(2)]).toEqual([1, 1])
  // Site 4 is a favourite before and after, so it causes no notice. The differences found in the
  // loaded list are told before the user's own choice.
  expect(heard.mock.calls.flat()).toEqual([
    {pinCode: 3, isFavorite: false},
    {pinCode: 5, isFavorite: true},
    {pinCode: 1, isFavorite: true},
  ])
})

/** A back end that responds only when the test calls `answer`. */
function slowBackEnd() {
  // Open requests by the last part of their path with its query, such as
  // pines?mundo=Electromovilidad. A second request with the same key would replace one that
  // question has not taken yet.
  const waiting: Record<string, (answer: object) => void> = {}
  const sent: {favoritos?: number[]}[] = []
  vi.stubGlobal('fetch', (address: string, {body}: {body?: string}) => {
    const path = new URL(address).pathname.split('/').at(-1)! + new URL(address).search
    if (body) sent.push(JSON.parse(body) as {favoritos?: number[]})
    return new Promise(resolve => {
      waiting[path] = answer => resolve(new Response(JSON.stringify({statusCode: '200', userMessage: 'OK', ...answer})))
    })
  })
  // Waits until the request has been made, because waitFor tries again as long as its function
  // throws. The result is a function that responds, so a test can hold it back while other things
  // happen.
  const question = (path: string) =>
    vi.waitFor(() => {
      const tell = waiting[path]
      if (!tell) throw new Error(`Nobody has asked for ${path}`)
      // Without this, the next wait for the same path would find the finished request and answer
      // that again.
      delete waiting[path]
      return (data: object) => tell({data})
    })
  const answer = async (path: string, data: object = {}) => (await question(path))(data)
  return {question, answer, sent}
}

test('a favourite that is chosen while an older catalogue is under way stays', async () => {
  const {question, answer} = slowBackEnd()
  const update = stations.initDBs()
  // Taken out and held back here, so that the next answer to pines goes to the request of
  // setStationFavorite.
  const tellUpdate = await question('pines')
  const choice = stations.setStationFavorite(1, true)
  await answer('pines', {favoritos: [3, 4]})
  await answer('favoritos')
  await choice
  // This list dates from before the choice and lacks 1. The change noted while saving must win,
  // which leaves sites 3 and 1 as favourites with business 1.
  tellUpdate({mapa: packed(catalogue(pines)), favoritos: [3, 4]})
  await update
  expect(await stations.countFavorites(1)).toBe(2)
})

test('two favourites that are chosen right after each other both stay', async () => {
  const {answer, sent} = slowBackEnd()
  // Neither call is awaited, so the second queues behind the first. It loads the list again, finds
  // 1 in it, and sends 3, 1 and 2.
  const choices = [stations.setStationFavorite(1, true), stations.setStationFavorite(2, true)]
  await answer('pines', {favoritos: [3]})
  await answer('favoritos')
  await answer('pines', {favoritos: [3, 1]})
  await answer('favoritos')
  expect(await Promise.all(choices)).toEqual(['saved', 'saved'])
  expect(sent.at(-1)).toEqual({favoritos: [3, 1, 2]})
})

test('if the user’s list of favourites can’t be loaded, none is sent', async () => {
  const asked = backEnd({favoritos: () => ({})})
  expect(await stations.setStationFavorite(1, true)).toBe('failed')
  expect(asked.to('favoritos')).toEqual([])
})

test('a list of favourites with an entry that can’t be read is not sent back, and a new catalogue keeps the known ones', async () => {
  const unpriced = pin(9, [business(1, {productos: [{...gas93, precio: null}]})])
  // The entry x can't be read. Sending back the others would delete it, because a save replaces
  // the whole list.
  answer = {mapa: packed(catalogue([...pines, unpriced])), favoritos: [4, 'x']}
  const asked = backEnd({pines: () => answer, favoritos: () => ({})})
  expect(await stations.setStationFavorite(1, true)).toBe('failed')
  expect(asked.to('favoritos')).toEqual([])
  expect(await stations.initDBs()).toBe('changed')
  // Site 3 is not in the response but still counts: a partly readable list doesn't replace the
  // stored one.
  expect([await stations.countFavorites(1), await stations.countFavorites(3)]).toEqual([1, 2])
  const found = await stations.getFuelStations({world: fuelWorld, from, fuelCode: 1})
  expect(found.map(({pinCode, productPrices}) => [pinCode, productPrices[0]])).toContainEqual([9, 0])
})

test('a response without the list of favourites changes none, and a new one is added to the stored ones', async () => {
  const unpriced = pin(9, [business(1, {productos: [{...gas93, precio: null}]})])
  answer = {mapa: packed(catalogue([...pines, unpriced]))}
  const asked = backEnd({pines: () => answer, favoritos: () => ({statusCode: '200', userMessage: 'OK'})})
  expect(await stations.initDBs()).toBe('changed')
  expect(await stations.setStationFavorite(1, true)).toBe('saved')
  expect(asked.to('favoritos')).toMatchObject([{body: {favoritos: [3, 4, 1]}}])

  // The same response without a list now gives no favourites, because a sign-out leaves no stored
  // ones to keep.
  await stations.forgetPersonalData()
  await stations.initDBs()
  expect(await stations.countFavorites(1)).toBe(0)
})

test('favourites that arrive after a sign-out are not stored for the next user', async () => {
  const {answer} = slowBackEnd()
  const update = stations.initDBs()
  await stations.forgetPersonalData()
  await answer('pines', {mapa: packed(catalogue(pines)), favoritos: [3, 4]})
  await update
  expect([await stations.countFavorites(1), await stations.countFavorites(3)]).toEqual([0, 0])
})

// The first flag says that the map's request is made last, the second that responses arrive in the
// order of the requests. The state from the request made last is expected, whichever response
// arrives last: available from the map, unavailable from the page.
test.each([
  ["of a station's page, although the map's response arrives last", false, false, 'unavailable'],
  ["of the map, although the response for a station's page arrives last", true, false, 'available'],
  ["of a station's page, which arrives last", false, true, 'unavailable'],
])('the latest connector state is kept: that %s', async (_, isMapLast, isInOrder, status) => {
  const states = async () => {
    const found = await stations.getElectroStations({world: chargingWorld, from, connectorTypes: []})
    return found.find(({pinCode}) => pinCode === 3)?.chargers[0]?.connectors[0]?.status
  }
  // Connector 31 starts as in use, a state that neither response contains, so the result shows
  // which of them was stored.
  const busy = pin(3, [
    business(1, {productos: [gas93], servicios: [5, 4], convenios: [12]}),
    charging(connector(31, 1, 3, 'En uso')),
  ])
  answer = {mapa: packed(catalogue([busy, ...pines.slice(1)])), favoritos: [3, 4]}
  expect([await stations.initDBs(), await states()]).toEqual(['changed', 'inUse'])

  const {answer: tell} = slowBackEnd()
  const told = vi.fn()
  onTestFinished(chargersUpdated.add(told))
  const map = {
    ask: () => stations.refreshChargerStates(),
    answer: () =>
      tell('pines?mundo=Electromovilidad', {
        conectores: packed([{codigo: 3, productos: [{cargadorId: 'C1', conectores: [{codigo: 31, estado: 'Libre'}]}]}]),
      }),
  }
  const page = {
    ask: () => stations.fetchChargers(3, ['C1']),
    answer: () =>
      tell('ficha?negocio=Ambrel', [
        {productos: [{cargadorId: 'C1', conectores: [{...connector(31, 1, 3, 'Inactivo'), potencia: '60 kW'}]}]},
      ]),
  }
  const [first, last] = isMapLast ? [page, map] : [map, page]
  const calls = [first, last].map(call => ({answer: call.answer, end: call.ask()}))
  for (const {answer, end} of isInOrder ? calls : calls.reverse()) {
    await answer()
    await end
  }
  expect(await states()).toBe(status)
  // If the map asks last, its response is stored first here, so fetchChargers finds a newer change
  // and doesn't run the hook.
  expect(told).toHaveBeenCalledTimes(isMapLast ? 0 : 1)
})
