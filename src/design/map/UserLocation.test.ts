/*
 * Runs `UserLocation` and `goToOwnPlace` with a real `PositionHolder` and `MapCamera`, on top of a
 * simulated location service. Tests set permission and places on `phone`, call `locate`, and
 * deliver later positions through `phone.tell`. `shown` records moves that the code requests,
 * while `drawTo` alone changes the view without a record, as if the user had dragged the map. Some
 * tests replace the clock and must restore it at their end.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {PositionHolder, type LocationPermission, type Place} from '@/platform/PositionHolder'
import {OrvelToastController} from '../toast'
import {MapCamera} from './MapCamera'

const santiago = {latitude: -33.4378, longitude: -70.6504}
const viña = {latitude: -33.0245, longitude: -71.5518}
const north = ({latitude, longitude}: Place, km: number) => ({latitude: latitude + km / 111.3, longitude})

/** The simulated location service. */
const phone = {
  permission: 'denied' as LocationPermission,
  answer: 'granted' as LocationPermission,
  place: undefined as Place | undefined,
  remembered: undefined as Place | undefined,
  tell: (_place: Place) => {},
}
const app = {position: undefined as unknown as PositionHolder}
vi.mock('@/platform/position', () => ({
  // A getter, because each test gets a new holder: a plain property would keep the value from the
  // time of the mock.
  get position() {
    return app.position
  },
  santiago,
}))
const {UserLocation} = await import('./UserLocation')
const {goToOwnPlace} = await import('./goToOwnPlace')

beforeEach(() => {
  Object.assign(phone, {permission: 'denied', answer: 'granted', place: undefined, remembered: undefined})
  // A new holder forgets the positions of the previous test, while two maps opened within one test
  // share what it knows.
  app.position = new PositionHolder({
    permission: async () => phone.permission,
    request: async () => (phone.permission = phone.answer),
    isOn: async () => true,
    locate: () => (phone.place ? Promise.resolve(phone.place) : new Promise(() => {})),
    recall: async () => phone.remembered && {place: phone.remembered, at: Date.now()},
    watch: tell => {
      phone.tell = tell
      return () => (phone.tell = () => {})
    },
  })
})

function openedMap() {
  const camera = new MapCamera(santiago)
  const shown: Place[] = []
  const place = new UserLocation(camera, {show: at => camera.moveTo(at)})
  camera.obey(move => {
    if (!('centre' in move)) return
    shown.push(move.centre)
    drawTo(move.centre)
  })
  // Declared after the callback that uses it. This works because the new camera has no move
  // waiting when it is connected; a waiting one would be carried out at once, before this constant
  // exists.
  const drawTo = (centre: Place) => {
    const {latitude, longitude} = centre
    const bounds = {north: latitude + 0.01, south: latitude - 0.01, east: longitude + 0.01, west: longitude - 0.01}
    camera.rest({centre, zoom: 15, bounds})
    void place.rest()
  }
  return {place, shown, drawTo}
}

test('a position that arrives late moves the map there, and the map follows the user', async () => {
  const {place, shown} = openedMap()
  expect(await place.locate(1)).toBe(true)
  expect([place.here, place.isKnown, shown]).toEqual([undefined, false, []])
  phone.tell(viña)
  phone.tell(north(viña, 0.05))
  phone.tell(north(viña, 0.5))
  // The step of 50 m leaves the map where it is, the one of 500 m moves it.
  expect(shown).toEqual([viña, north(viña, 0.5)])
  expect([place.here, place.state]).toEqual([north(viña, 0.5), 'current'])
})

test('the last known position moves the map, but does not count as the current position', async () => {
  const {place, shown} = openedMap()
  phone.remembered = santiago
  await place.locate(1)
  expect([shown, place.here, place.locationStatus]).toEqual([[santiago], santiago, 'notFoundYet'])
  phone.tell(viña)
  expect([shown.at(-1), place.locationStatus]).toEqual([viña, 'found'])
})

test('"Aún no encontramos tu ubicación." disappears as soon as the user is found', async () => {
  vi.useFakeTimers()
  void goToOwnPlace(openedMap().place)
  // 2000 ms is the default limit of `locate`. The 12 seconds until the search is given up have not
  // passed, so the status is still 'notFoundYet'.
  await vi.advanceTimersByTimeAsync(2000)
  expect(OrvelToastController.state).toMatchObject({message: 'Aún no encontramos tu ubicación.', visible: true})
  phone.tell(viña)
  expect(OrvelToastController.state?.visible).toBe(false)
  vi.useRealTimers()
})

test('the map follows the user after they have granted the permission with the button', async () => {
  const {place, shown} = openedMap()
  phone.answer = 'denied'
  expect(await place.locate()).toBe(false)
  expect([place.state, place.locationStatus]).toEqual(['permissionDenied', 'notAllowed'])
  Object.assign(phone, {answer: 'granted', place: viña})
  expect(await place.locate()).toBe(true)
  phone.tell(north(viña, 2))
  expect(shown).toEqual([viña, north(viña, 2)])
})

test('a map that the user has moved away stays there, but knows the current position', async () => {
  const {place, shown, drawTo} = openedMap()
  phone.place = viña
  await place.locate()
  place.search(santiago)
  phone.tell(north(viña, 1))
  expect([shown, place.here, place.centre]).toEqual([[viña, santiago], north(viña, 1), santiago])
  place.clearSearch()
  drawTo(santiago)
  phone.tell(north(viña, 2))
  // `drawTo` leaves no entry in `shown`, so the last one still comes from `clearSearch`, although
  // the map now shows Santiago.
  expect([shown.at(-1), place.state]).toEqual([north(viña, 1), 'outside'])
  await place.locate()
  expect(shown.at(-1)).toEqual(north(viña, 2))
})

test('a search during the location request keeps its place on the map; a closed map ignores new positions', async () => {
  const {place, shown} = openedMap()
  phone.place = viña
  const locating = place.locate()
  // Clears `awaitedFrom`, so the position that `locate` finds afterwards no longer claims the map.
  place.search(santiago)
  await locating
  expect([shown, place.here]).toEqual([[santiago], viña])
  place.leave()
  phone.tell(north(viña, 3))
  expect(place.here).toEqual(viña)
})

test('the map does not jump to a late position after the user has moved it, but does so with the button', async () => {
  const {place, shown, drawTo} = openedMap()
  drawTo(santiago)
  await place.locate(1)
  // 10 km are about 0.09 degrees, so the centre from which `locate` was called is out of view and
  // the request no longer counts as awaited.
  drawTo(north(santiago, 10))
  phone.tell(viña)
  expect([shown, place.here]).toEqual([[], viña])
  await place.locate()
  expect(shown).toEqual([viña])
})

test('the position that one map has found is valid for the next, however long the phone does not move', async () => {
  // Only the date is simulated. Timers stay real, so the limit of 1 ms in `locate` runs out by
  // itself.
  vi.useFakeTimers({toFake: ['Date']})
  const below = openedMap()
  await below.place.locate(1)
  phone.tell(viña)
  vi.advanceTimersByTime(3_600_000)
  const {place, shown} = openedMap()
  await place.locate(1)
  expect([shown, place.locationStatus]).toEqual([[viña], 'found'])

  // The app goes to the background and returns the next day.
  app.position.pause()
  vi.advanceTimersByTime(86_400_000)
  app.position.resume()
  await place.rest()
  // After the pause the holder has no present position. `rest` therefore drops `found` and starts
  // the search again, but keeps `here`, so distances still have a starting point.
  expect([place.locationStatus, place.here]).toEqual(['notFoundYet', viña])
  phone.tell(viña)
  expect(place.locationStatus).toBe('found')
  vi.useRealTimers()
})

test.each([
  [undefined, 'notToBeFound'],
  [viña, 'foundEarlier'],
])('the search ends after a while: with the last position %j the status is %s', async (remembered, locationStatus) => {
  vi.useFakeTimers()
  phone.remembered = remembered
  const {place} = openedMap()
  const locating = place.locate()
  await vi.advanceTimersByTimeAsync(3000)
  await locating
  expect(place.locationStatus).toBe('notFoundYet')
  // The 12 seconds start when `locate` begins to follow, after about 2 seconds, and end at about
  // 14. The clock stands at 3 before this line and at 23 after it.
  vi.advanceTimersByTime(20_000)
  expect(place.locationStatus).toBe(locationStatus)
  vi.useRealTimers()
})
