/*
 * Tests loyalty in two ways. Some tests sign in a phone and send requests to a running backend;
 * others build a world in memory and call the functions directly, which lets them look at the
 * stored user. Both rest on the numbers of the seed, such as Ana's 12345 points, the ids of her
 * coupons and the progress of her missions, so a change there must be followed here.
 */
import {expect, test} from 'vitest'
import {record, type Fields} from '@/values/records'
import {Connections} from '../server/connections'
import type {UserCall} from '../server/feature'
import type {User} from '../server/users'
import {createWorld} from '../server/world'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'
import {groupsOf} from '../store/goods'
import loyalty, {referralCode, settleSale} from './index'
import {referrals} from './referrals'

const backend = runBackend()

/**
 * The default is the first article of the catalogue, the café latte for 900 points.
 */
const spend = (phone: Phone, codigoProducto = 'CAT501') =>
  phone.people('telefono/personas/canje', {
    datosVenta: {detallesVenta: [{codigoProducto, versionProducto: 1, cantidad: 1}]},
  })
const balance = async (phone: Phone) =>
  (await phone.people('telefono/personas/catalogoconsulta', {tipoOrden: 'fechaFinDesc'})).data.saldo

test('a redemption subtracts its points', async () => {
  const phone = await backend.phone().signIn()
  expect((await spend(phone)).data).toMatchObject({codigoRespuesta: 4, puntosUsados: 900})
  expect(await balance(phone)).toBe(12345 - 900)
})

test('home mentions a coupon that is about to expire only while it can be used', async () => {
  const phone = await backend.phone().signIn()
  const told = async () => (await phone.channel('mensajeriainput', 'CONSULTA')).data.data
  expect(await told()).toMatchObject({mensajes: {estado: [{mensajeEstado: {titulo: 'Tienes un cupón por vencer'}}]}})
  // Six days, in seconds: one more than the coffee coupon of the seed is valid.
  await phone.hurry(6 * 86_400)
  expect(await told()).toMatchObject({mensajes: {estado: []}})
})

// The last number is the expected `codigoRespuesta`. CAT510 costs 15000 points, more than the
// 12345 of the seed, and CAT512 is marked as sold out.
test.each([
  ['too few points', '911111111', 'CAT510', 3],
  ['a product that is gone', '911111111', 'CAT512', 2],
  ['no programme', '944444444', 'CAT501', 1],
])('with %s nothing is redeemed', async (_, phone, product, code) => {
  const signedIn = await backend.phone().signIn({phone: Number(`56${phone}`)})
  const before = await balance(signedIn)
  expect((await spend(signedIn, product)).data.codigoRespuesta).toBe(code)
  expect(await balance(signedIn)).toBe(before)
})

/**
 * The extra feature gives users the list `pointsMovements`, which the loyalty module doesn't set
 * up itself.
 */
const makeWorld = () =>
  createWorld([...loyalty, {newUser: () => ({pointsMovements: []})}], {connections: new Connections(), restart() {}})

test("a friend's code can be used once, and never one's own; the first purchase rewards the inviter", () => {
  const world = makeWorld()
  const {ana, bruno} = world.people
  const now = world.clock.now
  // Calls the handler without a server. `read` ignores what was sent and checks the given code
  // against the fields that the handler asks for.
  const enter = (user: User, referidoId: string) => {
    const read = ((fields: Fields) => record(fields)({referidoId})) as UserCall['read']
    const redeem = referrals.channels!['telefono/personas/referidosinput']!.CANJE_POST!
    return (redeem({world, user, read, now} as UserCall) as {data: {statusCode: string}}).data.statusCode
  }
  const code = referralCode(ana)
  expect(code.length).toBeGreaterThanOrEqual(8)
  expect(enter(ana, code)).toBe('500')
  expect(enter(bruno, 'NOEXISTE')).toBe('500')
  // The case of the code doesn't matter. This success uses up Bruno's only chance, so the next two
  // attempts fail, even the one with Carla's code.
  expect(enter(bruno, code.toLowerCase())).toBe('200')
  expect(enter(bruno, code)).toBe('500')
  expect(enter(bruno, referralCode(world.people.carla))).toBe('500')

  const coupons = ana.coupons.length
  // Two purchases but one reward: only the first purchase of an invited friend counts, hence one
  // more coupon below.
  for (const id of ['uno', 'dos']) settleSale(bruno, {id, company: 'TINDRA', pesos: 1000, coupon: ''}, now())
  expect(ana.friends[0]).toMatchObject({name: 'Bruno', hasBought: true})
  expect(ana.coupons).toHaveLength(coupons + 1)
})

test('a paid sale uses its coupon, adds points and advances missions, once', () => {
  const {people, clock} = makeWorld()
  const {ana} = people
  const sale = {id: 'venta', company: 'ORVELCOMBUSTIBLE', pesos: 30_000, coupon: 'ORVEL-CUPON-102'}
  const settled = settleSale(ana, sale, clock.now())
  // Coupon 102 takes off 20 * 40 = 800 pesos. The 292 points are a hundredth of the remaining
  // 29,200.
  expect(settled).toMatchObject({points: 292, coupons: [{id: 'CUP102', value: 800}]})
  // The same id again has no effect. A new id is a new sale, but its coupon is already used.
  expect(settleSale(ana, sale, clock.now())).toEqual({points: 0, coupons: []})
  expect(settleSale(ana, {...sale, id: 'otra'}, clock.now()).coupons).toEqual([])
  const mission = ana.missions.find(({codigoMision}) => codigoMision === 'MIS301')!
  expect(mission.estadoMision).toBe('COMPLETADA')
  // The seed, the first sale, the reward of MIS301 and the second sale, which earns 300 because no
  // coupon lowers its 30,000 pesos.
  expect(ana.points).toBe(12345 + 292 + 500 + 300)

  const steps = (code: string) =>
    ana.missions.find(({codigoMision}) => codigoMision === code)!.metas[0]!.cantidadAcumulada
  const order = {company: 'TINDRA', pesos: 1290, coupon: ''}
  settleSale(ana, {...order, id: 'muffin', skus: groupsOf(['Muffin de chocolate'])[0]}, clock.now())
  // A muffin is a purchase in the store, but this mission counts only coffee.
  expect(steps('MIS302')).toBe(0)
  settleSale(ana, {...order, id: 'café', skus: groupsOf(['Café latte'])[0]}, clock.now())
  expect(steps('MIS302')).toBe(1)

  // The gift card starts with 12,500 pesos left. Sale "a" takes 10,000, "b" gets the last 2,500
  // and "c" nothing.
  const gift = {company: 'TINDRA', pesos: 10_000, coupon: 'ORVEL-CUPON-103'}
  settleSale(ana, {...gift, id: 'a'}, clock.now())
  expect(settleSale(ana, {...gift, id: 'b'}, clock.now()).coupons).toMatchObject([{value: 2500}])
  expect(settleSale(ana, {...gift, id: 'c'}, clock.now()).coupons).toEqual([])
})
