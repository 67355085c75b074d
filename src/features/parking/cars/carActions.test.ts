/*
 * Checks that a rename without an answer is settled by looking at the user's cars again: a
 * complaint appears only if the car still has its old name.
 */
import {expect, test, vi} from 'vitest'
import {showAlert} from '../../../design/dialogs'
import {fetchParkingUser, type Car} from '../parkingApi'
import {saveCarAlias} from './carActions'

vi.mock('../parkingApi', () => ({renameCar: async () => undefined, fetchParkingUser: vi.fn()}))
vi.mock('../newAlliance', () => ({}))
vi.mock('../start/loadParkingHome', () => ({loadParkingHome: async () => {}}))

const car = {id: 'ABCD12', alias: 'Mi auto'} as Car

test.each([
  ['El rojo', 0],
  ['Mi auto', 1],
])('a car without an answer to its new name, which is then "%s"', async (alias, complaints) => {
  vi.mocked(showAlert).mockClear()
  vi.mocked(fetchParkingUser).mockResolvedValueOnce({cars: [{...car, alias}]} as never)
  // The typed name has spaces around it, yet must match the trimmed 'El rojo'.
  await saveCarAlias(car, ' El rojo ')
  expect(showAlert).toHaveBeenCalledTimes(complaints)
})
