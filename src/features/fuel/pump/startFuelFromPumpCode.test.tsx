import {afterEach, expect, test, vi} from 'vitest'
import {liveServer} from '@test/liveServer'
import {press} from '@test/person'
import {showPage} from '@test/showPage'
import {openRoutes} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {dropUser} from '@/session/perUser'
import {startFuelFromPumpCode} from './startFuelFromPumpCode'

afterEach(() => {
  vi.unstubAllGlobals()
  dropUser()
  userDataState.forget()
})

test('scanning a pump that is out of order leaves the user on their page', async () => {
  liveServer(() => ({statusCode: '500', error: {userMessage: 'Fuera de servicio'}}))
  showPage()
  userDataState.setPaymentMethods([{code: 'card', kind: 'oneclick', favouriteSince: ''} as never])
  const before = openRoutes()
  const started = startFuelFromPumpCode('16000108', Date.now())
  await press('Aceptar')
  await started
  expect(openRoutes()).toEqual(before)
})
