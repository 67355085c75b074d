import {beforeEach, expect, test, vi} from 'vitest'
import {fetchChargers, getStation, type AnyStation} from '../data'
import {ElectroDetailController} from './ElectroDetailController'

vi.mock('../data', () => ({fetchChargers: vi.fn(), getStation: vi.fn(), unknownStation: 'U422'}))

const answers = vi.mocked(fetchChargers)
const refuse = (exitCode: string) =>
  answers.mockResolvedValueOnce({kind: 'refused', message: '', code: '404', details: {exitCode}})

const fuelStation = {world: 'gasStation', pinCode: 7} as AnyStation
const chargers = [{chargerId: 'C1', connectors: []}]
const schedule = {fullTime: false, openingHours: [{day: 'Lunes', opening: '', closing: ''}]}
const electroStation = {world: 'electromobility', pinCode: 7, chargers, schedule}

beforeEach(() => {
  answers.mockReset()
  vi.mocked(getStation).mockResolvedValue(electroStation as unknown as AnyStation)
})

test('the chargers of a station are also loaded when it was opened for its fuel, whether it is closed or not', async () => {
  answers.mockResolvedValueOnce({kind: 'answer', data: chargers})
  const controller = new ElectroDetailController(fuelStation)
  await controller.chargers.load()
  expect(answers).toHaveBeenCalledWith(7, ['C1'])
  expect([controller.chargers.value, controller.isClosed]).toEqual([chargers, true])
})

test('after three retries by the user no further one is offered, however often the app repeats the request', async () => {
  answers.mockResolvedValue({kind: 'lost'})
  const controller = new ElectroDetailController(fuelStation)
  for (let requests = 0; requests < 5; requests++) await controller.chargers.load()
  const ends = [controller.isFinal]
  while (ends.length < 4) {
    await controller.retry()
    ends.push(controller.isFinal)
  }
  expect(ends).toEqual([false, false, false, true])
})

test('no retry is offered when the back end does not know the station', async () => {
  refuse('U422')
  const controller = new ElectroDetailController(fuelStation)
  await controller.chargers.load()
  expect(controller.isFinal).toBe(true)
})
