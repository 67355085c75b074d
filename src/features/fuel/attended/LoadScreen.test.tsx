import {act} from '@testing-library/react'
import {runInAction} from 'mobx'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {ask} from '@/design/questions'
import {dropUser} from '@/session/perUser'
import {fuelPayment} from '../fuelPayment'
import type {PumpStatus} from '../pump/pumpRecords'
import {PumpVisit} from '../pump/PumpVisit'
import {LoadScreen} from './LoadScreen'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  dropUser()
})

test('a user on another page when the load ends sees the checkout when they come back', async () => {
  const fetch = vi.fn(() => new Promise(() => {}))
  vi.stubGlobal('fetch', fetch)
  vi.useFakeTimers({shouldAdvanceTime: true})
  const visit = new PumpVisit('16000101')
  fuelPayment().beginVisit(visit)
  showPage(<LoadScreen />)
  const other = ask(() => null, 'page')
  await act(async () => {
    runInAction(() => (visit.status = {idEstado: 'VENTA_PENDIENTE_DE_PAGO', monto: 18_821} as PumpStatus))
    await vi.advanceTimersByTimeAsync(3000)
  })
  expect(fuelPayment().checkout).toBeUndefined()

  await act(async () => {
    other.close()
    await vi.advanceTimersByTimeAsync(3000)
  })
  expect(fuelPayment().checkout?.sale.total).toBe(18_821)
  await vi.waitFor(() => expect(fetch).toHaveBeenCalled())
})
