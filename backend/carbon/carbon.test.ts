/*
 * Reads the flag as 1, sends 0, and then checks both the answer and a second read of the record,
 * so a change that is echoed but not stored fails.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'

const backend = runBackend()

test('the user’s record shows that they have left the carbon programme', async () => {
  const ana = await backend.phone().signIn()
  const carbonState = async () => (await ana.people('telefono/personas/validaequipo')).data.usuario
  expect(await carbonState()).toMatchObject({compensaHuellaCarbono: 1})
  const {data} = await ana.people('telefono/personas/estadohuellacarbono', {compensaHuellaCarbono: 0})
  expect(data).toEqual({compensaHuellaCarbono: 0})
  expect(await carbonState()).toMatchObject({compensaHuellaCarbono: 0})
})
