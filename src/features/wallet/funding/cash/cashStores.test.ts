/*
 * Runs raw station records through reading, sorting and distance texts in one test, so the three
 * functions are checked on each other's results.
 */
import {expect, test} from 'vitest'
import {distanceText, nearestFirst, readCashStores} from './cashStores'

const station = (CodEs: string, Latitud: string, more = {}) => ({
  CodEs,
  Tienda: [{NombreTienda: `Tindra ${CodEs}`}],
  Direccion: 'Av. Uno 100',
  DesCom: 'LA REINA',
  DesReg: 'METROPOLITANA',
  Latitud,
  Longitud: '-70.60',
  Espejo: '1',
  Sentido: 'Norte',
  Servicios: {CodSer: ['994', '1234']},
  ...more,
})

test('stores are sorted by distance, and of two with the same code the later one counts', () => {
  // The first "near" lies half a degree south, farther than "far". If it won over the later
  // record, the order would flip and the heading would be "Norte" instead of empty.
  const Estaciones = [station('far', '-33.60'), station('near', '-33.90'), station('near', '-33.41', {Espejo: '0'})]
  const found = readCashStores({Estaciones})
  const stores = nearestFirst(found, {latitude: -33.4, longitude: -70.6})
  expect(stores.map(store => [store.code, distanceText(store), store.heading])).toEqual([
    ['near', '1,11 km', ''],
    ['far', '22,26 km', 'Norte'],
  ])
  expect(nearestFirst(found, undefined).map(distanceText)).toEqual(['', ''])
  expect(distanceText({...stores[0]!, km: 3})).toBe('3,0 km')
  expect(stores[0]).toMatchObject({
    address: 'Av. Uno 100, La Reina, Metropolitana',
    services: ['Abono y Retiro en Efectivo'],
  })
})
