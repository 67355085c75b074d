/*
 * Runs the real Leaflet in a simulated DOM to check two things: that a map can be removed in the
 * middle of a zoom, and which markers the Tab key reaches. The stubbed class must be in place
 * before Leaflet is evaluated, so each test imports `LeafletMap` dynamically.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {MapCamera} from './MapCamera'

beforeEach(() => {
  vi.useFakeTimers()
  // Leaflet only animates in browsers that have this class.
  vi.stubGlobal(
    'WebKitCSSMatrix',
    class {
      m11 = 1
    },
  )
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('closing a map while it zooms throws no error', async () => {
  const {LeafletMap} = await import('./LeafletMap')
  const here = {latitude: -33.44, longitude: -70.65}
  const camera = new MapCamera(here)
  const frame = document.body.appendChild(document.createElement('div'))
  const map = new LeafletMap(frame, {camera, markers: []})
  camera.moveTo(here, 16)
  vi.advanceTimersByTime(50)
  expect(frame.querySelector('.leaflet-zoom-anim')).toBeTruthy()
  map.remove()
  // Fires the timer with which Leaflet ends the zoom, now that the map has been removed.
  vi.runAllTimers()
})

test('the Tab key reaches only markers in the visible part of the map', async () => {
  const {LeafletMap} = await import('./LeafletMap')
  const here = {latitude: -33.44, longitude: -70.65}
  const frame = document.body.appendChild(document.createElement('div'))
  // The simulated DOM has no layout, so Leaflet would measure a map of size 0.
  Object.defineProperties(frame, {clientWidth: {value: 375}, clientHeight: {value: 600}})
  // At zoom 16 a degree of longitude takes 256 · 2^16 / 360 ≈ 46,603 pixels. The second marker is
  // 0.006° further east, about 280 pixels from the centre, while the edge is 187.5 pixels away.
  const markers = [
    {...here, id: 'near', label: 'Cerca', picture: 'marker.png'},
    {...here, longitude: -70.644, id: 'beyond', label: 'Más allá', picture: 'marker.png'},
  ]
  const props = {camera: new MapCamera(here, 16), markers}
  const map = new LeafletMap(frame, props)
  map.show(props)
  await vi.waitFor(() => expect(frame.querySelectorAll('[role=button]')).toHaveLength(2))
  const reached = [...frame.querySelectorAll('[role=button][tabindex="0"]')]
  expect(reached.map(marker => marker.getAttribute('aria-label'))).toEqual(['Cerca'])
  map.remove()
})
