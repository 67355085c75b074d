import {expect, test} from 'vitest'
import {list, record, text} from '../../src/values/records'
import {runBackend} from '../test/backend'

const backend = runBackend()
const readOrders = list(record({nro_os: text, alias: text, visible: text}))

test('a parcel waits in its locker with a code that only its receiver hears, and moves on with time', async () => {
  const [ana, bruno] = await Promise.all([backend.phone().signIn(), backend.phone().signIn({phone: 56922222222})])
  const ask = async (who: typeof ana, nroOs: string) =>
    ((await who.channel('oneinput', 'tracking_obtenerorden_get', {nroOs})).data.ordenes as object[])[0]
  expect(await ask(ana, '4081200731')).toMatchObject({
    pin_locker: '482905',
    macro_estados: ['Disponible para entrega', 'En camino', expect.anything(), expect.anything()],
  })
  expect(await ask(bruno, '4081200731')).toMatchObject({pin_locker: null})
  await ana.hurry(3 * 24 * 3600)
  expect(await ask(bruno, '1234567890')).toMatchObject({
    estados_base: Array(5).fill(expect.objectContaining({state: 'completed'})),
  })
})

test('a shipment is followed under a name of its own until it is removed', async () => {
  const bruno = await backend.phone().signIn({phone: 56922222222})
  const followed = async () => readOrders((await bruno.channel('oneinput', 'tracking_obtenerordenes_get')).data.ordenes)
  const order = {nroOs: '1234567890', alias: 'Teclado', notificaciones: {sms: false, email: true, push: false}}
  await bruno.channel('oneinput', 'tracking_inscribirorden_post', order)
  await bruno.channel('oneinput', 'tracking_inscribirorden_post', order)
  expect(await followed()).toEqual([{nro_os: '1234567890', alias: 'Teclado', visible: '1'}])
  await bruno.channel('oneinput', 'tracking_actualizarorden_put', {...order, visible: '0', favorito: '0'})
  expect(await followed()).toEqual([])
  const {body} = await bruno.channel('oneinput', 'tracking_actualizarorden_put', {
    ...order,
    visible: '1',
    favorito: '1',
  })
  expect(body.statusCode).toBe('404')
})

const parcel = (orderId: string, more: {coupon?: string; destination?: object; method?: string} = {}) => ({
  orderId,
  proveedor: 'nimbo',
  ano_mes_dia_hora: '',
  emitter: {name: 'Ana Soto', phone: '56911111111', email: 'ana@correo.cl', identifier: ''},
  receiver: {name: 'Bruno Rojas', phone: '+56922222222', email: 'bruno@correo.cl'},
  origin: {...place, idNimbo: 'B100001', idEds: '', idTienda: '', tipoOrigen: 'AUTOSERVICIO'},
  destination: {...place, idNimbo: '', reference: '', deptoOrOffice: '', idNimboType: '', idNimboName: ''},
  shipping: {
    transactionIdNimbo: '',
    size: 'S',
    sizeLabel: '',
    amount: '',
    paymentMethod: more.method ?? 'ONECLICK',
    coupon: more.coupon ?? '',
    service: '',
    sku: '',
    productDetail: 'Libros',
    productValue: '1000',
    paymentDate: '',
  },
})
const place = {street: 'Los Aromos 12, Ñuñoa', streetNumber: '12', geolocation: ['-33.45', '-70.6']}

test('a parcel is paid once at its price, a code counts once, and both people see it on its way', async () => {
  const [ana, bruno] = await Promise.all([backend.phone().signIn(), backend.phone().signIn({phone: 56922222222})])
  const priceWith = async (coupon: string) => {
    const body = {size: 'S', origin: 'B100001', destination: place.geolocation, coupon, paymentMethod: 'ONECLICK'}
    const {data} = await ana.channel('oneinput', 'envios_tarifaconsulta_get', body)
    return {coupon: data.coupon, total: (data.values as {total: number}[])[0]!.total}
  }
  const start = async (id: string, bag: string, monto: number, coupon = '') => {
    const paid = {forma_pago_id: 'tarjeta-ana-1', tipo_forma_pago: 'ONECLICK'}
    const body = {transaccion_id: id, envios: [parcel(bag, {coupon})], monto, ...paid}
    return (await ana.channel('oneinput', 'motorpagoenvios_inicio_post', body)).body.statusCode
  }
  const {total} = await priceWith('')
  const reduced = await priceWith('nimbo10')
  expect(reduced).toEqual({coupon: 'NIMBO10', total: total - Math.round(total / 10)})
  expect(await start('cheap', '510000001', 1)).toBe('409')
  expect(await start('first', '510000001', reduced.total, 'NIMBO10')).toBe('200')
  expect(await start('first', '510000001', reduced.total, 'NIMBO10')).toBe('200')
  expect(await start('second', '510000001', total)).toBe('409')
  // Neither somebody else's parcel nor a bag that nobody has made.
  for (const number of ['4081200731', 'whatever']) expect(await start(number, number, total)).toBe('409')
  expect(await start('large', '520000001', total)).toBe('409')
  expect(await priceWith('NIMBO10')).toEqual({coupon: null, total})
  for (const [who, alias] of [
    [ana, 'Envío a Bruno Rojas'],
    [bruno, 'Envío de Ana Soto'],
  ] as const) {
    const {data} = await who.channel('oneinput', 'tracking_obtenerordenes_get')
    expect(readOrders(data.ordenes)[0]).toMatchObject({nro_os: '510000001', alias})
  }
})
