/*
 * Submits a registration three times against a mocked registerCar to check how an answer of code 5
 * is read, depending on whether the same plate had an unknown result before.
 */
import {expect, test, vi} from 'vitest'
import {registerCar} from '../parkingChanges'
import {CarRegistration} from './CarRegistration'

vi.mock('../parkingChanges', () => ({registerCar: vi.fn()}))
vi.mock('../parkingApi', () => ({fetchMallAccess: async () => undefined}))
vi.mock('../openParkingScreen', () => ({logParkingView: () => {}}))
vi.mock('../start/loadParkingHome', () => ({}))
vi.mock('./carActions', () => ({tellCarNotSaved: async () => {}}))

test('after an unknown result, "already registered" means that the registration was successful', async () => {
  const registration = new CarRegistration({number: 1, isFirst: true})
  registration.setPlate('ABCD12')
  vi.mocked(registerCar).mockResolvedValueOnce({kind: 'lost'})
  await registration.submit()
  expect(registration.step).toBe('form')

  // Stays in force for the later submission too, so both get code 5 and differ in nothing but the
  // plate.
  vi.mocked(registerCar).mockResolvedValue({kind: 'answer', data: {code: 5, message: '', malls: []}})
  await registration.submit()
  expect(registration.step).toBe('registered')

  // This plate never had a lost response, so code 5 keeps its plain meaning and ends in a refusal.
  registration.setPlate('ABCD13')
  await registration.submit()
  expect(registration.step).toMatchObject({title: 'Ya tienes esta patente enrolada en tu usuario'})
})
