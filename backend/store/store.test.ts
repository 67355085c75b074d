/*
 * Runs store orders against a test backend through the same channels as the app. `order` builds a
 * valid purchase of one latte, and the tests change single parts of it to provoke a refusal, a
 * conflict or a discount. Most then move the clock past the bank's delay and check what the order
 * query or the purchase history reports.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'
import {items, shelf, skuOf} from './goods'

/**
 * Shared by all tests here, so each order uses a `pedidoId` of its own; a reused one could be
 * answered with 409.
 */
const backend = runBackend()

const latte = items.find(({sku}) => sku === skuOf('Café latte'))!

/**
 * `sale` replaces fields within `ventaData`, while `changes` replaces whole top-level fields. The
 * line is deliberately named 'Regalo', so that a test can see the store's name take its place.
 */
const order = (pedidoId: string, changes: object = {}, sale: object = {}) => ({
  ubicacionId: '60001',
  pedidoId,
  ventaData: {
    monto: latte.price,
    items: [
      {
        id: latte.code,
        precio: latte.price,
        cantidad: 1,
        nombre: 'Regalo',
        total: latte.price,
        sku: latte.sku,
        categoriaId: latte.category,
        categoriaNombre: '',
        listasModificadores: ['TAMANO', 'LECHE'].map(id => ({
          id,
          nombre: '',
          modificadores: [{id: `O-${id}-1`, nombre: '', precio: 0, cantidad: 1}],
        })),
      },
    ],
    ...sale,
  },
  pagoData: {tipoFormaPago: 'ONECLICK', idFormaPago: 'tarjeta-ana-1'},
  fidelidadData: {cupones: ''},
  ...changes,
})

/** A coffee with the SKU of a product that a promotion discounts. */
const inPromotion = {
  monto: 2 * latte.price,
  items: [{...order('').ventaData.items[0], cantidad: 2, sku: skuOf('Italiano'), precio: 1_000_000}],
}

/**
 * Puts all codes into one list without an id. That is enough, because the backend reads only the
 * ids of the options and assigns them to the lists itself.
 */
const withOptions = (...codes: string[]) => {
  const modificadores = codes.map(code => ({id: `O-${code}`, nombre: '', precio: 0, cantidad: 1}))
  return {items: [{...order('').ventaData.items[0], listasModificadores: [{id: '', nombre: '', modificadores}]}]}
}

const channel = 'storeinput'

test('an order is charged once, is prepared step by step, and only its owner can query it', async () => {
  const ana = await backend.phone().signIn()
  const bruno = await backend.phone().signIn({phone: 56922222222})
  const create = async (changes: object = {}, sale: object = {}) =>
    (await ana.channel(channel, 'PEDIDO_CREAR', order('p1', {tipoPreparacion: 'Servir', ...changes}, sale))).data
  const ask = async (phone = ana) => (await phone.channel(channel, 'PEDIDO_CONSULTAR', {pedidoId: 'p1'})).data
  // The second request is identical, so it is answered from the stored order instead of being
  // charged again.
  expect([await create(), await create()]).toMatchObject([{statusCode: '200'}, {statusCode: '200'}])
  // Each differs from the stored order in one respect: the milk, the store or the preparation. The
  // id is the same but the fingerprint is not, hence three times 409.
  const others = [
    create({}, withOptions('TAMANO-1', 'LECHE-2')),
    create({ubicacionId: '60002'}),
    create({tipoPreparacion: ''}),
  ]
  expect(await Promise.all(others)).toMatchObject(Array(3).fill({statusCode: '409'}))
  // Holds only while less than 1.5 seconds have passed since the order was created.
  expect(await ask()).toMatchObject({data: {estado: 'EN_CURSO'}})
  // 20 seconds lie between the start of PREPARANDO at 13.5 and that of LISTO at 46.5.
  await ana.local('clock', {forward: 20})
  const options = {modificadores: [{nombre: 'Mediano 300 cc', precio: 0, cantidad: 1}]}
  expect(await ask()).toMatchObject({
    data: {
      estado: 'TERMINADO_OK',
      // The store's own name, whatever the app has sent.
      pedido: {estadoTienda: 'PREPARANDO', itemsFront: [{name: 'Café latte', listasModificadores: [options, {}]}]},
    },
  })
  expect(await ask(bruno)).toMatchObject({statusCode: '404'})
  const {data} = await ana.people('telefono/personas/transaccionesconsulta')
  const {transacciones} = data as {transacciones: {codigoTx: string}[]}
  const {pedido} = (await ask()).data as {pedido: {respuestaAutorizadorPago: {codigoAutorizacion: string}}}
  const {codigoAutorizacion: TbkCodAutorizacion} = pedido.respuestaAutorizadorPago
  // The lengths of the arrays must match as well, so this also proves that the repeated order
  // entered the history only once.
  expect(transacciones.filter(({codigoTx}) => codigoTx === 'p1')).toMatchObject([{TbkCodAutorizacion}])
})

test('the history shows the paid amount and the promotions of the store', async () => {
  const ana = await backend.phone().signIn()
  const muffins = ['Muffin de arándano', 'Muffin de chocolate'].map(name => {
    const {code, price, sku} = items.find(item => item.name === name)!
    const [line] = order('').ventaData.items
    return {...line, id: code, precio: price, total: price, sku, listasModificadores: []}
  })
  // `monto` must be the exact sum of both muffins, before the discount. The history then shows
  // 3380 - 700 = 2680 as paid.
  const sale = {monto: 3380, items: muffins}
  await ana.channel(channel, 'PEDIDO_CREAR', order('p12', {promocionesData: {descuentoTotal: 700}}, sale))
  // The purchase enters the history only after the bank's 1.5 seconds.
  await ana.hurry(2)
  const {data} = await ana.people('telefono/personas/transaccionesconsulta')
  expect((data.transacciones as object[])[0]).toMatchObject({codigoTx: 'p12', DescuentoTotal: 700, TotalPago: 2680})
})

// In p6 the line claims the SKU of 'Italiano' and a price of 1,000,000, but the promotion is
// worked out from the latte's own data, so the discount is too high. The option cases fail in
// different ways: p7 lacks a mandatory list, while p10 and p11 send three codes of which only two
// are found.
test.each([
  ['another price', order('p2', {}, {monto: 1}), /precios/],
  ['a discount of their own', order('p3', {promocionesData: {descuentoTotal: 2000}}), /precios/],
  [
    'a product that is called another, dearer one',
    order('p6', {promocionesData: {descuentoTotal: 2 * latte.price}}, inPromotion),
    /precios/,
  ],
  ['a coffee without a size', order('p7', {}, withOptions('LECHE-1')), /elegir/],
  ['a size that is chosen twice', order('p10', {}, withOptions('TAMANO-1', 'TAMANO-1', 'LECHE-1')), /elegir/],
  ['bacon in a coffee', order('p11', {}, withOptions('TAMANO-1', 'LECHE-1', 'AGREGADOS-3')), /elegir/],
  ['somebody else’s coupon', order('p4', {fidelidadData: {cupones: 'X'}}), /cupón/],
])('%s is refused, and nothing is charged', async (_, body, message) => {
  const ana = await backend.phone().signIn()
  const {data} = await ana.channel(channel, 'PEDIDO_CREAR', body)
  expect(data.userMessage).toMatch(message)
  // These orders are declined before the payment and never stored, so the query does not find
  // them. A card that the bank refuses leaves an order behind instead.
  expect((await ana.channel(channel, 'PEDIDO_CONSULTAR', {pedidoId: body.pedidoId})).data.statusCode).toBe('404')
})

test('a refused card ends the order', async () => {
  const bruno = await backend.phone().signIn({phone: 56922222222})
  const pagoData = {tipoFormaPago: 'ONECLICK', idFormaPago: 'tarjeta-bruno-2'}
  await bruno.channel(channel, 'PEDIDO_CREAR', order('p5', {pagoData}))
  // The refusal is reported only once the bank's 1.5 seconds are over.
  await bruno.local('clock', {forward: 2})
  const {data} = (await bruno.channel(channel, 'PEDIDO_CONSULTAR', {pedidoId: 'p5'})).data
  expect(data).toMatchObject({estado: 'TERMINADO_NOK', pedido: {userMessage: expect.stringContaining('banco')}})
})

test('a coupon is accepted for its own products only', async () => {
  const ana = await backend.phone().signIn()
  // The id ends with a check digit: 5017001 leaves a remainder of 5 when divided by 9, which gives
  // 50170015.
  const body = {ambiente: 'd', catalogoId: '50170015'}
  const {data} = await ana.channel('validatienda', 'TELEFONO_VALIDATIENDA_POST', body)
  const coupons = data.cuponesValidosTienda as {titulo: string; codigoQr: string}[]
  const cupones = coupons.find(({titulo}) => titulo === 'Café de regalo')!.codigoQr
  // A shelf product has no option lists, so the line must not send any. Otherwise the order would
  // fail for its options and not for the coupon.
  const water = shelf[0]!
  const items = [{...order('').ventaData.items[0], id: water.code, sku: water.sku, listasModificadores: []}]
  const buy = async (id: string, sale = {}) =>
    (await ana.channel(channel, 'PEDIDO_CREAR', order(id, {fidelidadData: {cupones}}, sale))).data
  // The declined order must not use up the coupon, because the next purchase pays with the same
  // code.
  expect(await buy('p8', {monto: water.price, items})).toMatchObject({userMessage: expect.stringContaining('cupón')})
  expect(await buy('p9')).toMatchObject({statusCode: '200'})
})
