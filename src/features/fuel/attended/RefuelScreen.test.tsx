import {act} from '@testing-library/react'
import {runInAction} from 'mobx'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {ask} from '@/design/questions'
import type {PumpStatus} from '../pump/pumpRecords'
import {PumpVisit} from '../pump/PumpVisit'
import {askForPayment} from '../pump/startFuelFromPumpCode'
import {RefuelScreen} from './RefuelScreen'

vi.mock('../pump/startFuelFromPumpCode', () => ({askForPayment: vi.fn()}))

afterEach(() => void vi.useRealTimers())

test('a user on another page when the refuelling ends sees the checkout when they come back', async () => {
  vi.useFakeTimers({shouldAdvanceTime: true})
  const visit = new PumpVisit('16000101', Date.now())
  const status = {idEstado: 'VENTA_PENDIENTE_DE_PAGO', monto: 18_821} as PumpStatus
  showPage(<RefuelScreen route={{params: {visit}}} />)
  const other = ask(() => null, 'page')
  await act(async () => {
    runInAction(() => (visit.status = status))
    await vi.advanceTimersByTimeAsync(3000)
  })
  expect(askForPayment).not.toHaveBeenCalled()

  await act(async () => {
    other.close()
    await vi.advanceTimersByTimeAsync(3000)
  })
  expect(askForPayment).toHaveBeenCalledExactlyOnceWith(visit, expect.objectContaining(status))
})
