import {useEffect, useLayoutEffect, useRef, useState} from 'react'
import {untilDrawn} from '@/values/pause'
import {LeafletMap} from './LeafletMap'
import type {MapProps} from './mapProps'

export {wakeLibrary} from './LeafletMap'

export function MapSurface(props: MapProps) {
  const {camera} = props
  const frame = useRef<HTMLDivElement>(null)
  const [map, setMap] = useState<LeafletMap>()
  const latest = useRef(props)
  useLayoutEffect(() => void (latest.current = props))
  useEffect(() => {
    let made: LeafletMap | undefined
    let isHere = true
    // What lies over the map is seen first.
    void untilDrawn().then(() => {
      if (!isHere) return
      made = new LeafletMap(frame.current!, latest.current)
      setMap(made)
    })
    return () => {
      isHere = false
      made?.remove()
      setMap(undefined)
    }
  }, [camera])
  useLayoutEffect(() => map?.show(props))

  // Panels that change the frame's size would leave a strip without a map.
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
