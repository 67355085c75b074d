import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {MapCamera} from './MapCamera'

beforeEach(() => {
  vi.useFakeTimers()
  // The library moves nothing in a browser without it.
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

test('whoever leaves a map while it zooms leaves no error behind', async () => {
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
