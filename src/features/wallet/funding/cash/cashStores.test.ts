import {expect, test, vi} from 'vitest'
import {readCashStores} from './cashStores'

vi.mock('../../../../network/signedPost', () => ({}))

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

test('stores come nearest first, and of two with one code the later one', () => {
  const Estaciones = [station('far', '-33.60'), station('near', '-33.90'), station('near', '-33.41', {Espejo: '0'})]
  const stores = readCashStores({Estaciones}, {latitude: -33.4, longitude: -70.6})
  expect(stores.map(({code, km, heading}) => [code, km, heading])).toEqual([
    ['near', 1.11, ''],
    ['far', 22.26, 'Norte'],
  ])
  expect(stores[0]).toMatchObject({
    address: 'Av. Uno 100, La Reina, Metropolitana',
    services: ['Abono y Retiro en Efectivo'],
  })
})
