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
