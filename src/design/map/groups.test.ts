/*
 * Checks how markers are grouped and chosen for rendering, and how `MapCamera` passes moves to the
 * map connected to it. The grouping tests place markers on a north-south line, so distances can be
 * read directly from their arguments. The camera tests record what the connected callbacks
 * receive.
 */
import {expect, test} from 'vitest'
import {groupingMetres, groupMarkers, markersInSight} from './groups'
import {MapCamera} from './MapCamera'
import type {MapMarker, VisibleMapArea} from './mapProps'

/**
 * One metre in degrees of latitude, matching the earth radius of 6,371,000 m in `groups.ts`.
 */
const metre = 1 / 111_195

/** Returns markers on one line, at these distances north of the first. */
const markersAt = (...metres: number[]): MapMarker[] =>
  metres.map((distance, index) => ({
    id: String(index),
    latitude: -33.4 + distance * metre,
    longitude: -70.6,
    picture: 'pin',
  }))

const sizes = (markers: MapMarker[], metres: number) =>
  groupMarkers(markers, metres).map(({members}) => members?.length ?? 1)

test.each([
  [2.5, 300_000],
  [3, 300_000],
  [11.99, 2500],
  [12, 351.5625],
  [14.9, 150.890625],
  [15, 0],
  [19, 0],
])('at zoom %d markers closer than %d metres form a group', (zoom, metres) => {
  expect(groupingMetres(zoom)).toBe(metres)
})

test('a group contains markers within the limit of its first one, and no marker is in two groups', () => {
  // The marker at 0 takes 90 but not 110. The one at 110 then starts its own group with 180 and
  // 195, although 90 is only 20 m away.
  expect(sizes(markersAt(0, 90, 110, 180, 195), 100)).toEqual([2, 3])
  expect(sizes(markersAt(0, 90, 110), 0)).toEqual([1, 1, 1])
  expect(sizes(markersAt(0, 0, 500), 100)).toEqual([2, 1])
})

const view: VisibleMapArea = {
  centre: {latitude: -33.4, longitude: -70.6},
  zoom: 12,
  bounds: {north: -33.39, south: -33.41, east: -70.59, west: -70.61},
}

test('only visible markers are rendered, and the selected one is never part of a group', () => {
  const markers = markersAt(0, 50, 100, 50_000)
  // At zoom 12 the limit is 351.5625 m, so the first three markers share a disc. The selected one
  // is drawn as well, at the end of the list.
  const drawn = markersInSight({camera: new MapCamera(view.centre), markers, selected: '1'}, view)
  expect(drawn.map(({id, members}) => members?.length ?? id)).toEqual([3, '1'])
  // With 60 m, the marker at 0 takes the one at 50, and the one at 100 stays free. Thinning draws
  // the first of each group instead of a disc.
  const thinned = markersInSight({camera: new MapCamera(view.centre), markers, thinning: () => 60}, view)
  expect(thinned.map(({id}) => id)).toEqual(['0', '2'])
})

test('the last move that was requested before the map exists is carried out when it is connected', () => {
  const camera = new MapCamera(view.centre)
  camera.moveTo({latitude: -20, longitude: -70})
  // Replaces the waiting `moveTo`. A single place has no extent to fit, so it becomes a centre
  // with zoom 15.
  camera.fit([{latitude: -30, longitude: -71}])
  const moves: object[] = []
  camera.obey(move => moves.push(move))
  expect(moves).toEqual([{centre: {latitude: -30, longitude: -71}, zoom: 15}])
})

test('the lower map moves again once the upper one has been closed', () => {
  const camera = new MapCamera(view.centre)
  const moved: string[] = []
  camera.obey(() => moved.push('below'))
  const close = camera.obey(() => moved.push('above'))
  camera.moveTo(view.centre)
  close()
  camera.moveTo(view.centre)
  expect(moved).toEqual(['above', 'below'])
})
