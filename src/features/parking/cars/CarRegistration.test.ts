import {expect, test, vi} from 'vitest'
import {registerCar} from '../parkingApi'
import {CarRegistration} from './CarRegistration'

vi.mock('../parkingApi', () => ({registerCar: vi.fn(), fetchMallAccess: async () => undefined}))
vi.mock('../openParkingScreen', () => ({logParkingView: () => {}}))
vi.mock('../start/loadParkingHome', () => ({}))
vi.mock('./carActions', () => ({isLinked: async () => undefined, tellCarNotSaved: async () => {}}))

test('a car whose registration nobody could tell of is not refused for being there already', async () => {
  const registration = new CarRegistration({number: 1, isFirst: true})
  registration.setPlate('ABCD12')
  vi.mocked(registerCar).mockResolvedValueOnce({code: '0', message: '', malls: []})
  await registration.submit()
  expect(registration.step).toBe('form')

  vi.mocked(registerCar).mockResolvedValue({code: 5, message: '', malls: []})
  await registration.submit()
  expect(registration.step).toBe('registered')

  registration.setPlate('ABCD13')
  await registration.submit()
  expect(registration.step).toMatchObject({title: 'Ya tienes esta patente enrolada en tu usuario'})
})
