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
  vi.runAllTimers()
})
