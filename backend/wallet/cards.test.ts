/*
 * Checks the rules of the card operations by calling their functions directly in a fresh world,
 * without a server in between. Each test builds its world with `newWorld`, sends requests as Ana
 * or Carla, and moves the world's clock forward so that pending card changes finish. The order of
 * the expectations matters, because a request works on the state that the earlier ones left
 * behind.
 */
import {expect, test} from 'vitest'
import {record, type Fields} from '@/values/records'
import {Connections} from '../server/connections'
import type {UserCall} from '../server/feature'
import type {User} from '../server/users'
import {createWorld} from '../server/world'
import {cardOperations, getCards} from './cards'
import wallet from './index'

type Answer = {data: {status_code: string; data: Record<string, unknown>}}

function newWorld() {
  const world = createWorld(wallet, {connections: new Connections(), restart: () => {}})
  const {ana, carla} = world.people
  const ask = (user: User, operation: keyof typeof cardOperations, more: object) => {
    const body = {cuentaId: user.accountNumber, ...more}
    const read = (fields: Fields) => record(fields)(body)
    // The status code and the operation's own data lie at two levels of an answer. They are merged
    // into one flat object, so that a test can compare both at once.
    const {status_code, data} = (cardOperations[operation]({world, user, read} as unknown as UserCall) as Answer).data
    return {code: status_code, ...data} as Record<string, unknown>
  }
  const assign = (user: User, QR: string) =>
    ask(user, 'gateway_tarjetas_asignar', {tipoTarjeta: 'F', versionTerminosCondiciones: 3, QR})
  return {world, ana, carla, ask, assign}
}

test('a blocked card hides its data, and its owner can only undo their own block', () => {
  const {world, ana, carla, ask} = newWorld()
  const card = {tarjetaId: 'ana-digital'}
  const change = (tarjetaEstado: string) =>
    ask(ana, 'gateway_tarjetas_modificar', {...card, tarjetaEstado, transaccionOrigen: 'DRAVI'}).code
  const state = () => ask(ana, 'gateway_tarjetas_consultar', card)
  const secrets = (user: User) => ask(user, 'gateway_tarjetas_consultadatossensibles', card)

  expect(secrets(ana)).toMatchObject({code: '200', pan: '5196080012344821'})
  expect(secrets(carla)).toEqual({code: '404'})
  expect(change('BLOQUEADA')).toBe('201')
  expect(state()).toEqual({code: '201'})
  // The card is still BLOQUEANDO, and only BLOQUEADA can be released. A change takes 2.5 seconds,
  // so the 3 below are enough.
  expect(change('ACTIVA')).toBe('500')
  world.clock.forward(3)
  expect(state()).toMatchObject({code: '200', tarjetaEstado: 'BLOQUEADA'})
  expect(secrets(ana)).toEqual({code: '500'})
  ana.cards[0]!.state = 'BLOQUEADA_DURO'
  expect(change('ACTIVA')).toBe('500')
})

test('a card from a store belongs to the first user who enters its code, and needs a PIN once it is ready', () => {
  const {world, ana, carla, ask, assign} = newWorld()
  const code = 'C0FFEE0000000001'
  // Ends with 0000, so it matches no card. Ana gets 2 for the good code because her seeded
  // physical card is still live.
  expect(assign(carla, 'c0ffee0000000000').codigoRespuesta).toBe(1)
  expect(assign(ana, code).codigoRespuesta).toBe(2)
  const {codigoRespuesta, tarjetaId} = assign(carla, code)
  expect(codigoRespuesta).toBe(7)
  // After a lost response the app repeats the request.
  expect(assign(carla, code)).toMatchObject({codigoRespuesta: 7, tarjetaId})
  expect(assign(ana, code).codigoRespuesta).toBe(1)

  const choosePin = (pin: string) => ask(carla, 'gateway_tarjetas_modificarpin', {tarjetaId, pin}).code
  const needsPin = () => getCards(carla, carla.accountNumber)[0]!.pinActivo === 0
  // The array is evaluated from left to right, so `needsPin` sees the card after the attempt.
  // While the card is ASIGNADA it takes no PIN, and the app isn't told to ask for one.
  expect([choosePin('4321'), needsPin()]).toEqual(['500', false])
  world.clock.forward(6)
  expect([choosePin('432'), needsPin()]).toEqual(['400', true])
  expect([choosePin('4321'), needsPin()]).toEqual(['200', false])
  // Once a PIN is chosen, the same request no longer counts as a repetition.
  expect(assign(carla, code).codigoRespuesta).toBe(3)
})
