/*
 * Puts a `LeafletMap` into the page and ties it to React. A new camera gets a new map; all other
 * props reach the existing one through `show` after each render.
 */
import {useEffect, useLayoutEffect, useRef, useState} from 'react'
import {untilDrawn} from '@/values/pause'
import {LeafletMap} from './LeafletMap'
import type {MapProps} from './mapProps'

export {wakeLibrary} from './LeafletMap'

export function MapSurface(props: MapProps) {
  const {camera} = props
  const frame = useRef<HTMLDivElement>(null)
  const [map, setMap] = useState<LeafletMap>()
  // The map is created after a delay, by which time the props of the first render may be outdated.
  const latest = useRef(props)
  useLayoutEffect(() => void (latest.current = props))
  useEffect(() => {
    let made: LeafletMap | undefined
    let isHere = true
    // The page around the map is rendered first.
    void untilDrawn().then(() => {
      if (!isHere) return
      made = new LeafletMap(frame.current!, latest.current)
      setMap(made)
    })
    return () => {
      // Stops a map from being created after the component has gone or the camera has changed.
      isHere = false
      made?.remove()
      setMap(undefined)
    }
  }, [camera])
  // Also runs after the render that `setMap` causes, which gives a new map its first `show`.
  useLayoutEffect(() => map?.show(props))

  // If a panel changes the size of the frame, Leaflet has to fill the new area.
  useEffect(() => {
    if (!map) return
    const watcher = new ResizeObserver(() => map.measure())
    watcher.observe(frame.current!)
    return () => watcher.disconnect()
  }, [map])
  return (
    <div
      ref={frame}
      role="application"
      aria-label="Mapa"
      style={{position: 'absolute', inset: 0, isolation: 'isolate'}}
    />
  )
}
