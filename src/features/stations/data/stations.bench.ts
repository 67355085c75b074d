/*
 * Measures how long a large catalogue takes to prepare, store and query, next to a hash that
 * serves as the yardstick for the machine. The made-up sites are packed once, prepared once, and
 * stored in an in-memory database before the measurements, since the queries need a filled one.
 */
import Database from 'better-sqlite3'
import {createHash, randomBytes} from 'node:crypto'
import {beforeAll, bench, describe, vi} from 'vitest'
import {memoryDatabase} from '@test/database'
import {business, catalogue, packed, pin} from '@test/mapCatalogue'
import type {FuelAdvancedFilter} from './stationRecords'

const file = new Database(':memory:')
// Vitest hoists this mock above the imports. The modules under test are loaded with `await import`
// below, so `file` exists before they can open the database.
vi.mock('@/platform/storage/database', () => ({openDatabase: async () => memoryDatabase(file)}))

const {insertData, loadConfigurationRows} = await import('./storeCatalogue')
const {prepareCatalogue} = await import('./prepareCatalogue')
const stations = await import('./catalogue')

const count = 20_000
const from = {latitude: -33.44, longitude: -70.65}
const fuels = [1, 2, 3].map(codigo => ({codigo, nombre: `Gasolina ${codigo}`, precio: 1200 + codigo}))
/**
 * Ten times the site's code plus the type keeps connector codes unique: site 4 gets 41 and 42.
 */
const charger = (code: number) => ({
  cargadorId: `C${code}`,
  conectores: [1, 2].map(tipo => ({
    codigo: code * 10 + tipo,
    nombre: 'Conector',
    tipo,
    precio: 299,
    presenciaCable: true,
    estado: code % 3 ? 'Libre' : 'En uso',
    potencia: 1 + (code % 4),
  })),
})

/** A whole country: each site sells fuel, and each fourth one charges cars. */
const pines = Array.from({length: count}, (_, index) => {
  // 390 and 83 have no common factor, so places repeat only after 32,370 sites, more than `count`.
  const coordenadas = {latitud: -56 + (index % 390) / 10, longitud: -75 + (index % 83) / 10}
  const charging = business(3, {productos: [charger(index)]})
  const sites = [business(1, {productos: fuels, servicios: [4, 5]}), ...(index % 4 ? [] : [charging])]
  return pin(index, sites, {coordenadas})
})
const question = {packed: packed(catalogue(pines))}
const prepared = await prepareCatalogue(question)
const block = randomBytes(256 * 1024)
const world = (code: number) => ({code, name: '', businessCodes: [code]})

// The ratios to the yardstick can be compared between machines and between two versions of the app.
describe(`${count} stations`, () => {
  // The configuration is read anew for each run: once a catalogue is stored it has rows, so
  // `insertData` deletes the old data first, and the timed runs measure a replacement.
  const store = async () => insertData(prepared, await loadConfigurationRows(), [], 0)
  beforeAll(store)
  // With `time` at 0 the number of iterations alone decides when to stop.
  const few = {iterations: 3, time: 0, warmupIterations: 1, warmupTime: 0}
  bench('yardstick: this machine hashes 256 KiB', () => void createHash('sha256').update(block).digest())
  const prepare = async () => {
    await prepareCatalogue(question)
  }
  bench('making the catalogue ready', prepare, few)
  bench('storing it', store, few)
  const fuelStations = (filter?: FuelAdvancedFilter) => async () => {
    await stations.getFuelStations({world: world(1), from, fuelCode: 1, filter})
  }
  bench('all fuel stations, nearest first', fuelStations(), few)
  // Each fuel business has both services, so this measures the cost of the condition, not a
  // shorter list.
  bench('those with two services', fuelStations({services: [4, 5]}), few)
  const freeChargers = async () => {
    // An empty filter is not the same as none: it demands a free connector and removes stations
    // that are closed now.
    await stations.getElectroStations({world: world(3), from, connectorTypes: [1], filter: {}})
  }
  bench('chargers with a free connector', freeChargers, few)
})
