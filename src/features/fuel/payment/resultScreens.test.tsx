import {act, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {showPage} from '@test/showPage'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {afterRefuelling} from '../selfService/afterRefuelling'
import {ReadyToLoadScreen} from './resultScreens'

afterEach(() => void vi.unstubAllGlobals())

const refuelling = {codigoTx: 'S1', codigoEmpresa: 'ORVELCOMBUSTIBLE', FechaTrx: '2027-01-01T18:00:00Z'}

test.each([
  [
    'the phone was put away until the tank was full',
    async () => {
      await afterLifecycleChange.run('paused')
      await afterLifecycleChange.run('resumed')
    },
  ],
  ['a notification says that the refuelling has ended', () => afterRefuelling.run()],
])('the instructions at the pump end when %s', async (_, end) => {
  let isFull = false
  const server = backEnd({
    transaccionesconsultadetalle: () => (isFull ? {transaccion: refuelling} : {statusCode: '404'}),
  })
  showPage(<ReadyToLoadScreen route={{params: {id: 'S1'}}} />)
  await vi.waitFor(() => expect(server.to('transaccionesconsultadetalle')).toHaveLength(1))
  await screen.findByText('Sigue las instrucciones en el surtidor')

  isFull = true
  await act(end)
  await screen.findByText('Tu carga terminó')
  expect(screen.queryByText('Sigue las instrucciones en el surtidor')).toBeNull()
})

test('a history that lists a refuelling as soon as it is paid does not end the instructions before the tank is full, even if the first response is lost', async () => {
  let isOffline = true
  const server = backEnd({transaccionesconsultadetalle: () => (isOffline ? undefined : {transaccion: refuelling})})
  showPage(<ReadyToLoadScreen route={{params: {id: 'S1', refuelsUntil: Date.now() + 60_000}}} />)
  await vi.waitFor(() => expect(server.to('transaccionesconsultadetalle')).toHaveLength(1))
  isOffline = false
  for (const requests of [2, 3]) {
    await act(() => afterLifecycleChange.run('paused'))
    await act(() => afterLifecycleChange.run('resumed'))
    await vi.waitFor(() => expect(server.to('transaccionesconsultadetalle')).toHaveLength(requests))
    await screen.findByText('Sigue las instrucciones en el surtidor')
  }
  await act(() => afterRefuelling.run())
  await screen.findByText('Tu carga terminó')
})

test('a user who learns only minutes later that they have paid, or opens the page again, does not read the instructions after the refuelling', async () => {
  backEnd({transaccionesconsultadetalle: () => ({transaccion: refuelling})})
  showPage(<ReadyToLoadScreen route={{params: {id: 'S1', refuelsUntil: Date.now() - 60_000}}} />)
  await screen.findByText('Tu carga terminó')
})
