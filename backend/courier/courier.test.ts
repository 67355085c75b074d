/*
 * Tests parcels from price to delivery against a running backend, partly through raw requests and
 * partly through the app's own functions. Tests sign in two or more users, let one send or follow
 * a parcel, and compare what each may see of it. Time matters throughout: `hurry` moves the
 * backend's clock by seconds, which makes shipments advance, arrive and expire. The helpers in the
 * middle build a parcel, register a new user and pay for a delivery to a locker.
 */
import {expect, test, vi} from 'vitest'
import {fetchAdmissionDetail, startSelfAdmission} from '@/features/courier/admission/admissionApi'
import {fetchTrackingOrder} from '@/features/courier/tracking/trackingApi'
import {
  changeShipment,
  followShipment,
  stopFollowing,
  toggleFavourite,
} from '@/features/courier/tracking/trackingChanges'
import {cardStatus, readShipment} from '@/features/courier/tracking/trackedShipment'
import {tracking} from '@/features/courier/tracking/TrackingStore'
import {resultOf} from '@/network/operation'
import {askAs} from '@test/askAs'
import {list, record, text} from '@/values/records'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/features/courier/scanners', () => ({}))

const backend = runBackend()
/**
 * Reduces orders to three fields, so that toEqual can compare whole lists without naming the rest.
 */
const readOrders = list(record({nro_os: text, alias: text, visible: text}))

test('only the receiver gets the code of the locker, and a shipment advances with time', async () => {
  const [ana, bruno] = await Promise.all([backend.phone().signIn(), backend.phone().signIn({phone: 56922222222})])
  const ask = async (who: typeof ana, nroOs: string) =>
    ((await who.channel('oneinput', 'tracking_obtenerorden_get', {nroOs})).data.ordenes as object[])[0]
  expect(await ask(ana, '4081200731')).toMatchObject({
    pin_locker: '482905',
    macro_estados: ['Disponible para entrega', 'En camino', expect.anything(), expect.anything()],
  })
  // Bruno can look the shipment up by its number, but the code is withheld from him.
  expect(await ask(bruno, '4081200731')).toMatchObject({pin_locker: null})
  await ana.hurry(3 * 24 * 3600)
  // toMatchObject also compares the length of arrays, so there must be exactly five steps, all
  // completed after three days.
  expect(await ask(bruno, '1234567890')).toMatchObject({
    estados_base: Array(5).fill(expect.objectContaining({state: 'completed'})),
  })
})

test('a followed shipment keeps its alias until the user removes it', async () => {
  const bruno = await backend.phone().signIn({phone: 56922222222})
  const followed = async () => readOrders((await bruno.channel('oneinput', 'tracking_obtenerordenes_get')).data.ordenes)
  const order = {nroOs: '1234567890', alias: 'Teclado', notificaciones: {sms: false, email: true, push: false}}
  await bruno.channel('oneinput', 'tracking_inscribirorden_post', order)
  // Sent twice on purpose: following the same number again must not add a second entry.
  await bruno.channel('oneinput', 'tracking_inscribirorden_post', order)
  expect(await followed()).toEqual([{nro_os: '1234567890', alias: 'Teclado', visible: '1'}])
  // Setting visible to "0" is how a shipment is removed from the list.
  await bruno.channel('oneinput', 'tracking_actualizarorden_put', {...order, visible: '0', favorito: '0'})
  expect(await followed()).toEqual([])
  const {body} = await bruno.channel('oneinput', 'tracking_actualizarorden_put', {
    ...order,
    visible: '1',
    favorito: '1',
  })
  // Once removed, the shipment can't be brought back by an update. The failure is in the body's
  // statusCode, as a string.
  expect(body.statusCode).toBe('404')
})

/**
 * The options change just what the tests vary: a coupon, a locker as destination and the
 * receiver's phone. An empty idNimbo means that no locker is given.
 */
const parcel = (orderId: string, more: {coupon?: string; locker?: string; receiver?: string} = {}) => ({
  orderId,
  proveedor: 'nimbo',
  ano_mes_dia_hora: '',
  emitter: {name: 'Ana Soto', phone: '56911111111', email: 'ana@correo.cl', identifier: '15642817-5'},
  receiver: {name: 'Bruno Rojas', phone: more.receiver ?? '+56922222222', email: 'bruno@correo.cl'},
  origin: {...place, idNimbo: 'B100001', idEds: '', idTienda: '', tipoOrigen: 'AUTOSERVICIO'},
  destination: {
    ...place,
    idNimbo: more.locker ?? '',
    reference: '',
    deptoOrOffice: '',
    idNimboType: '',
    idNimboName: '',
  },
  shipping: {
    transactionIdNimbo: '',
    size: 'S',
    sizeLabel: '',
    amount: '',
    paymentMethod: 'ONECLICK',
    coupon: more.coupon ?? '',
    service: '',
    sku: '',
    productDetail: 'Libros',
    productValue: '1000',
    paymentDate: '',
  },
})
/**
 * Declared after `parcel`, which is fine because the function reads it when a test calls it, and
 * by then the module has been evaluated.
 */
const place = {street: 'Los Aromos 12, Ñuñoa', streetNumber: '12', geolocation: ['-33.45', '-70.6']}

test('a parcel is paid once, a discount code is valid once, and sender and receiver can follow the parcel', async () => {
  const [ana, bruno] = await Promise.all([backend.phone().signIn(), backend.phone().signIn({phone: 56922222222})])
  const priceWith = async (coupon: string) => {
    const body = {size: 'S', origin: 'B100001', destination: place.geolocation, coupon, paymentMethod: 'ONECLICK'}
    const {data} = await ana.channel('oneinput', 'envios_tarifaconsulta_get', body)
    return {coupon: data.coupon, total: (data.values as {total: number}[])[0]!.total}
  }
  // Returns the status alone, so the calls below read as a list of attempts. The first argument is
  // the transaction id, which decides whether a payment counts as a repetition.
  const start = async (id: string, bag: string, monto: number, coupon = '') => {
    const paid = {forma_pago_id: 'tarjeta-ana-1', tipo_forma_pago: 'ONECLICK'}
    const body = {transaccion_id: id, envios: [parcel(bag, {coupon})], monto, ...paid}
    return (await ana.channel('oneinput', 'motorpagoenvios_inicio_post', body)).body.statusCode
  }
  const {total} = await priceWith('')
  const reduced = await priceWith('nimbo10')
  // The code is accepted in lower case and comes back in capitals. A tenth is rounded before it is
  // subtracted: a total of 4,395 loses 440 and leaves 3,955.
  expect(reduced).toEqual({coupon: 'NIMBO10', total: total - Math.round(total / 10)})
  // An amount that differs from the backend's price is refused, and the bag stays free for the
  // next attempt.
  expect(await start('cheap', '510000001', 1)).toBe('409')
  expect(await start('first', '510000001', reduced.total, 'NIMBO10')).toBe('200')
  // The same request under the same id succeeds again, as an app needs when it repeats a request
  // after a lost response.
  expect(await start('first', '510000001', reduced.total, 'NIMBO10')).toBe('200')
  // The id alone isn't enough for that: without the coupon, the reduced amount is refused.
  expect(await start('first', '510000001', reduced.total)).toBe('409')
  // A new id can't pay for the same bag again, even at the full price.
  expect(await start('second', '510000001', total)).toBe('409')
  // Another user's parcel and a bag with an invalid code are refused.
  for (const number of ['4081200731', 'whatever']) expect(await start(number, number, total)).toBe('409')
  // The parcel declares size S and pays its price, but the bag's number begins with 52 instead of
  // 51.
  expect(await start('large', '520000001', total)).toBe('409')
  // The code was used up by the first payment, so the price is the full one again and no coupon is
  // confirmed.
  expect(await priceWith('NIMBO10')).toEqual({coupon: null, total})
  for (const [who, alias] of [
    [ana, 'Envío a Bruno Rojas'],
    [bruno, 'Envío de Ana Soto'],
  ] as const) {
    const {data} = await who.channel('oneinput', 'tracking_obtenerordenes_get')
    expect(readOrders(data.ordenes)[0]).toMatchObject({nro_os: '510000001', alias})
  }
  // Collects the fields that tell sender and receiver apart: both see the name, but the identifier
  // and user id are blanked for the receiver.
  const senderAsSeenBy = async (who: Phone) => {
    const {data} = await who.channel('oneinput', 'envios_detalletransaccion_get', {orderId: '510000001'})
    const {usuario_id, envios_data} = data.envios as {usuario_id: string; envios_data: ReturnType<typeof parcel>[]}
    return [envios_data[0]!.emitter.name, envios_data[0]!.emitter.identifier, usuario_id]
  }
  expect(await senderAsSeenBy(ana)).toEqual(['Ana Soto', '15642817-5', expect.stringMatching(/./)])
  expect(await senderAsSeenBy(bruno)).toEqual(['Ana Soto', null, ''])
  // One point for each full 100 pesos paid, after the discount: 3,955 pesos give 39.
  const points = Math.floor(reduced.total / 100)
  const {data} = await ana.people('telefono/personas/transaccionesconsulta')
  const {transaccionesCuentaCorriente: movements} = data as {transaccionesCuentaCorriente: object[]}
  expect(movements[0]).toMatchObject({codigoEmpresa: 'NIMBOORVEL', montoTotal: points, saldoInicial: 12_345})
  const {body} = await ana.fetch('GET', '/local/outbox?to=ana.soto@correo.cl')
  // The array must have one element, so this also shows that repeating the first payment didn't
  // send a second receipt.
  expect(body).toMatchObject([{text: expect.stringMatching(/^Boleta first: .*Nimbo Express/)}])
})

const newcomer = {
  nombre: 'Fernanda',
  apellido: 'Ríos',
  fechaNacimiento: '1999-05-17',
  tyc: {versionAppOrvel: 4, versionPoliticaPrivacidad: 3},
  password: 'una clave larga',
}

/** Creates a new user. A number that another account has requires an identity check. */
async function register(number: number, isTaken = false) {
  // The steps follow the order of the app's registration: the phone is proved first, then come
  // mail and RUT, and the user's details close it.
  const phone = backend.phone()
  await phone.register()
  await phone.provePhone(number)
  await phone.security('ingreso/mail', {mail: 'fer@correo.cl'})
  await phone.security('ingreso/rut', {rut: '192846358', numeroSerieRut: ''})
  // A taken number goes through the recovery steps first. The mailed code has to be fetched after
  // the recovery has begun, and the clock then moves five seconds before the account is created.
  if (isTaken) {
    await phone.security('recuperacion/iniciar', {cambiaMail: false})
    await phone.security('recuperacion/mailvalida', {codigo: await phone.lastCode('fer@correo.cl')})
    await phone.security('recuperacion/jumiosession')
    await phone.security('recuperacion/verificacion')
    await phone.hurry(5)
  }
  expect((await phone.security('ingreso/usuario', newcomer)).data.codigoRespuesta).toBe(3)
  return phone
}

async function sendToLocker(who: Phone, bag: string, {receiver, card}: {receiver: string; card: string}) {
  // The price is asked for first because the payment must state exactly that amount.
  const {data} = await who.channel('oneinput', 'envios_tarifaconsulta_get', {
    size: 'S',
    origin: 'B100001',
    destination: place.geolocation,
  })
  // The bag's number doubles as the transaction id, so a bag can be sent once per test. The
  // response isn't checked here; a failed payment shows up later as a missing shipment.
  await who.channel('oneinput', 'motorpagoenvios_inicio_post', {
    transaccion_id: bag,
    envios: [parcel(bag, {locker: 'B100263', receiver})],
    monto: (data.values as {total: number}[])[0]!.total,
    forma_pago_id: card,
  })
}

test('a parcel still belongs to its receiver after another user has got their phone number', async () => {
  const [ana, bruno] = await Promise.all([backend.phone().signIn(), backend.phone().signIn({phone: 56922222222})])
  // Ana's number is used while it is still hers, before Fernanda takes it over in the next step.
  await sendToLocker(bruno, '510000008', {receiver: '+56911111111', card: 'tarjeta-bruno-1'})
  const fernanda = await register(56911111111, true)
  // 45 hours are enough for the parcel to reach the locker, where a code exists.
  await ana.hurry(45 * 3600)
  const ask = async (who: typeof ana) =>
    (await who.channel('oneinput', 'tracking_obtenerorden_get', {nroOs: '510000008'})).data.ordenes
  // Ana keeps the code and the receipt although the number is no longer hers, so the parcel must
  // be tied to her account and not to the phone.
  expect(await ask(ana)).toMatchObject([{pin_locker: expect.any(String), mostrar_comprobante: '1'}])
  expect(await ask(fernanda)).toMatchObject([{pin_locker: null, mostrar_comprobante: '0'}])
  // The parcel doesn't appear among Fernanda's own shipments either; she reached it above by its
  // number alone.
  expect((await fernanda.channel('oneinput', 'tracking_obtenerordenes_get')).data.ordenes).toEqual([])
})

test('a receiver who registers later gets the code of the locker, until it expires', async () => {
  const ana = await backend.phone().signIn()
  await sendToLocker(ana, '510000007', {receiver: '+56999999999', card: 'tarjeta-ana-1'})
  // Nobody has this number yet, so the identity check is left out. The parcel was sent before this
  // account existed.
  const fernanda = await register(56999999999)

  const ask = async (who: typeof ana) =>
    ((await who.channel('oneinput', 'tracking_obtenerordenes_get')).data.ordenes as Record<string, unknown>[])[0]!
  const stepsOf = (order: Record<string, unknown>) =>
    (order.estados_base as {detail: string}[]).map(step => step.detail)
  // The first step differs by reader: the sender is told to deposit the parcel, which would make
  // no sense to the receiver.
  expect(stepsOf(await ask(ana))[0]).toMatch(/Deposita tu envío/)
  expect(stepsOf(await ask(fernanda))[0]).not.toMatch(/Deposita/)
  // The parcel is in the new user's list without being followed, but there is no code before it
  // arrives.
  expect(await ask(fernanda)).toMatchObject({alias: 'Envío de Ana Soto', pin_locker: null})

  await ana.hurry(45 * 3600)
  expect(await ask(fernanda)).toMatchObject({pin_locker: expect.stringMatching(/^\d{6}$/)})
  // The sender doesn't see the code even now, when the receiver does.
  expect(await ask(ana)).toMatchObject({pin_locker: null})
  const receipt = async (who: typeof ana) =>
    (await who.channel('oneinput', 'envios_detalletransaccion_get', {orderId: '510000007'})).data
  expect(await receipt(ana)).toMatchObject({ultimos4Digitos: '6623'})
  // The receiver may open the receipt, but the details of the sender's card are left empty.
  expect(await receipt(fernanda)).toMatchObject({ultimos4Digitos: '', tipoTarjetaCredito: ''})

  // Together with the 45 hours, more than a week has passed, and the uncollected parcel is on its
  // way back.
  await ana.hurry(6 * 24 * 3600)
  const returned = await ask(fernanda)
  // The return adds a state at the front, which makes five in all, and the code is gone.
  expect(returned).toMatchObject({
    pin_locker: null,
    macro_estados: ['De vuelta a quien lo envió', ...Array(4).fill(expect.anything())],
  })
  // Passes the backend's answer through the app's own reader, to show that the card displays the
  // return and not an earlier state.
  expect(cardStatus(readShipment(returned, '')).text).toBe('De vuelta a quien lo envió')
})

test('a parcel that the receiver pays has a receipt only after its delivery', async () => {
  const ana = await backend.phone().signIn()
  const read = async () =>
    (await ana.channel('oneinput', 'envios_detalletransaccion_get', {orderId: '4081200944'})).data as {
      envios?: {fecha_transaccion: string}
    }
  // Before delivery nothing has been paid, so the answer has no `envios`.
  expect((await read()).envios).toBeUndefined()
  await ana.hurry(30 * 3600)
  // Only the backend's clock was moved, so the 30 hours are added to the real time here. A result
  // below one day means that the receipt carries the date of delivery; a missing date gives NaN
  // and fails.
  const daysAgo = (Date.now() / 1000 + 30 * 3600 - Number((await read()).envios?.fecha_transaccion)) / 86_400
  expect(daysAgo).toBeLessThan(1)
})

test('changes to a followed shipment and the admission of parcels succeed despite lost responses', async () => {
  // The condition picks out operations that change something: tracking_inscribirorden_post fits,
  // while tracking_obtenerorden_get does not.
  await askAs(backend.phone(), 56922222222, operation => !operation.endsWith('_get'))
  const shipment = resultOf(await fetchTrackingOrder('1234567890'))!
  expect(await followShipment(shipment, {alias: 'Teclado', wantMail: true})).toBe(true)
  // Read anew before each step, so that a change starts from the shipment as the previous one left
  // it.
  const followed = () => tracking().shipments.value![0]!
  expect(await changeShipment(followed(), {alias: 'Mi teclado'})).toBe(true)
  expect(await toggleFavourite(followed())).toBe(true)
  // Each change must leave the others alone: the mail setting survives the new alias, and both
  // survive the favourite.
  expect(followed()).toMatchObject({alias: 'Mi teclado', wantMail: true, isFavorite: true})
  expect(await stopFollowing(followed())).toBe(true)
  expect(tracking().shipments.value).toEqual([])

  const orders = [{orderId: '610000002', scannedCode: '610000002', shipmentSize: 1}]
  const admission = {transactionId: 'admission-1', pointId: 'B100001', email: '', deviceId: '', orders}
  expect(await startSelfAdmission(admission)).toMatchObject({kind: 'answer'})
  // The number has 61 and seven digits and doesn't end in 9, so the mailbox takes it. The detail
  // is fetched by the id used to start the admission.
  expect(await fetchAdmissionDetail('admission-1')).toMatchObject({admitted: ['610000002']})
})
