import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {liveServer} from '@test/liveServer'
import {PumpVisit} from './PumpVisit'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers().unstubAllGlobals())

const states: Record<string, string> = {idle: 'DISPONIBLE', fills: 'CARGANDO', waits: 'VENTA_PENDIENTE_DE_PAGO'}

/**
 * Plays what a pump says from the scan on: its state, the sale that it names and the pesos. "away 300" means that the
 * phone has no connection for so many seconds, and "refuses" that the pump refuses the next enrolment.
 */
async function visit(story: string) {
  const frameOf = (step: string) => {
    const [state = '', idTransaccion, monto] = step.split(' ')
    const pump = {idSurtidor: 1, idProducto: 5, precio: 1300, idEstacion: 60_001, tipoOrigen: 'COMBUSTIBLE_ASISTIDO'}
    return {estadoSurtidor: {...pump, idEstado: states[state], idTransaccion, monto: Number(monto)}}
  }
  const steps = story.split(', ')
  let data = frameOf(steps.shift()!)
  let refusals = 0
  const server = liveServer(() =>
    refusals-- > 0
      ? {status: 'refused', statusCode: '500', error: {userMessage: 'Fuera de servicio'}}
      : {statusCode: '200', data},
  )
  const pump = new PumpVisit('16000101', Date.now())
  await pump.enrol()
  pump.follow(() => {})
  let isAway = false
  for (const step of steps) {
    const [word, seconds] = step.split(' ')
    if (word === 'refuses') refusals = 1
    else if (word === 'away') {
      isAway = true
      vi.setSystemTime(Date.now() + Number(seconds) * 1000)
    } else {
      data = frameOf(step)
      if (isAway) server.closeConnection()
      else server.send('eventoSurtidor', data)
      isAway = false
      await vi.advanceTimersByTimeAsync(2000)
    }
  }
  pump.leave()
  const {status, refusal} = pump
  return {shown: `${status?.idTransaccion} ${status?.monto}`, refusal, connections: server.connections}
}

test.each([
  ['an idle pump still shows the previous refuelling', 'idle A 9000, fills B 0, fills B 900, waits B 18000', 'B 18000'],
  ['the pump names the sale only at the end', 'fills  900, away 20, fills  9000, waits A 18000', 'A 18000'],
  ['the connection breaks after two minutes', `${'fills  900, '.repeat(60)}away 20, waits A 18000`, 'A 18000'],
  ['the id changes within a refuelling', 'fills A 900, fills B 9000, waits C 18000', 'C 18000'],
  ['the phone sleeps until the tank is full', 'fills A 900, away 600, waits A 18000', 'A 18000'],
  ['the phone sleeps from the first drop on', 'fills A 0, away 600, waits A 18000', 'A 18000'],
  ['the connection breaks before the refuelling begins', 'idle A 0, away 20, fills B 900', 'B 900'],
  ['the pump refuses to connect again at first', 'fills A 900, refuses, away 5, waits A 18000', 'A 18000'],
])('a customer sees their own refuelling to its end: %s', async (_, story, shown) => {
  expect(await visit(story)).toMatchObject({shown, refusal: ''})
})

test.each([
  ['they cancelled theirs', 'fills A 900, idle A 0, fills B 0, waits B 18000', 'A 0'],
  ['an idle pump names the next sale', 'fills A 900, idle B 900, fills B 100, waits B 18000', 'B 900'],
  ['they paid in cash, with the phone in their pocket', 'fills A 900, away 600, waits B 18000', 'A 900'],
  ['they put the phone away before the first drop', 'fills A 0, away 600, waits B 18000', 'A 0'],
])('a customer never sees the refuelling of the next one: %s', async (_, story, shown) => {
  expect(await visit(story)).toMatchObject({shown, refusal: expect.stringContaining('ya terminó')})
})

test('after minutes without a connection the pump is not asked again before a refuelling was seen', async () => {
  const {refusal, connections} = await visit('idle A 0, away 300, fills B 900')
  expect(refusal).toContain('Escanéalo otra vez')
  expect(connections).toBe(1)
})
