/*
 * Runs `OwnPlace` with a real `PositionHolder` and `MapCamera`, on top of a fake phone that the
 * tests change as they go. A test sets permission and places on `phone`, calls `locate`, and then
 * reports later positions through `phone.tell`. The map of `openedMap` records the centre of its
 * moves in `shown`, so the expectations tell a map that moved from one that merely learnt a
 * position. The holder is shared by these tests and has to be reset between them.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {PositionHolder, type LocationPermission, type Place} from '../../platform/PositionHolder'
import {MapCamera} from './MapCamera'

const santiago = {latitude: -33.4378, longitude: -70.6504}
const viña = {latitude: -33.0245, longitude: -71.5518}
const north = ({latitude, longitude}: Place, km: number) => ({latitude: latitude + km / 111.3, longitude})

/** The phone. */
const phone = {
  permission: 'denied' as LocationPermission,
  answer: 'granted' as LocationPermission,
  place: undefined as Place | undefined,
  remembered: undefined as Place | undefined,
  tell: (_place: Place) => {},
}
/**
 * `locate` never settles without a place, so a search then ends by the time limit alone. `request`
 * stores its answer, so later permission checks agree with it.
 */
const position = new PositionHolder({
  permission: async () => phone.permission,
  request: async () => (phone.permission = phone.answer),
  isOn: async () => true,
  locate: () => (phone.place ? Promise.resolve(phone.place) : new Promise(() => {})),
  recall: async () => phone.remembered,
  watch: tell => {
    phone.tell = tell
    return () => (phone.tell = () => {})
  },
})
vi.mock('../../platform/position', () => ({position, santiago}))
/**
 * Imported after `position` and `santiago` exist: the mock factory reads both, and a static import
 * would run it before they are initialised.
 */
const {OwnPlace} = await import('./OwnPlace')

beforeEach(() => {
  Object.assign(phone, {permission: 'denied', answer: 'granted', place: undefined, remembered: undefined})
  // A new `OwnPlace` starts with `position.latest`, so a place from the previous test would count
  // as known.
  position.latest = undefined
})

function openedMap() {
  const camera = new MapCamera(santiago)
  const shown: Place[] = []
  const place = new OwnPlace(camera, {show: at => camera.moveTo(at)})
  camera.obey(move => {
    if (!('centre' in move)) return
    const {latitude, longitude} = move.centre
    const bounds = {north: latitude + 0.01, south: latitude - 0.01, east: longitude + 0.01, west: longitude - 0.01}
    shown.push(move.centre)
    camera.rest({...move, bounds})
    // `rest` updates whether the person is in sight before its first `await`, so nobody has to
    // wait for it here.
    void place.rest()
  })
  return {place, shown, camera}
}

test('somebody who is found late is shown all the same, and followed', async () => {
  const {place, shown} = openedMap()
  expect(await place.locate(1)).toBe(true)
  expect([place.here, place.isKnown, shown]).toEqual([undefined, false, []])
  phone.tell(viña)
  phone.tell(north(viña, 0.05))
  phone.tell(north(viña, 0.5))
  expect(shown).toEqual([viña, north(viña, 0.5)])
  expect([place.here, place.state]).toEqual([north(viña, 0.5), 'current'])
})

test('where the phone was before says where the map begins, not where the person is', async () => {
  const {place, shown} = openedMap()
  phone.remembered = santiago
  await place.locate(1)
  expect([shown, place.here, place.found]).toEqual([[santiago], santiago, undefined])
  phone.tell(viña)
  expect([shown.at(-1), place.found]).toEqual([viña, viña])
})

test('who allows the position with the button only is followed from then on', async () => {
  const {place, shown} = openedMap()
  phone.answer = 'denied'
  expect(await place.locate()).toBe(false)
  expect(place.state).toBe('permissionDenied')
  Object.assign(phone, {answer: 'granted', place: viña})
  expect(await place.locate()).toBe(true)
  // 2 km are about 0.018 degrees, beyond the 0.01 that the map shows. It still follows, because
  // the place before this one was in sight.
  phone.tell(north(viña, 2))
  expect(shown).toEqual([viña, north(viña, 2)])
})

test('the map stays where somebody looks who has left their own place, but knows where they are', async () => {
  const {place, shown, camera} = openedMap()
  phone.place = viña
  await place.locate()
  place.search(santiago)
  phone.tell(north(viña, 1))
  expect([shown, place.here, place.centre]).toEqual([[viña, santiago], north(viña, 1), santiago])
  place.clearSearch()
  camera.moveTo(santiago)
  phone.tell(north(viña, 2))
  expect([shown.at(-1), place.state]).toEqual([santiago, 'outside'])
  await place.locate()
  expect(shown.at(-1)).toEqual(north(viña, 2))
})

test('a place that is looked for while the phone still searches is not left again; a closed map hears nothing', async () => {
  const {place, shown} = openedMap()
  phone.place = viña
  const locating = place.locate()
  // Raises the counter that `locate` has noted, so the place found afterwards is stored in `here`
  // without moving the map.
  place.search(santiago)
  await locating
  expect([shown, place.here]).toEqual([[santiago], viña])
  place.leave()
  phone.tell(north(viña, 3))
  expect(place.here).toEqual(viña)
})
