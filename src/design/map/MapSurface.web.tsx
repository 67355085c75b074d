import {useEffect, useLayoutEffect, useRef, useState} from 'react'
import {LeafletMap} from './LeafletMap'
import type {MapProps} from './mapProps'

export function MapSurface(props: MapProps) {
  const {camera} = props
  const frame = useRef<HTMLDivElement>(null)
  const [map, setMap] = useState<LeafletMap>()
  const firstProps = useRef(props)
  useLayoutEffect(() => {
    const made = new LeafletMap(frame.current!, {...firstProps.current, camera})
    setMap(made)
    return () => made.remove()
  }, [camera])
  useLayoutEffect(() => map?.show(props))

  // Panels that change the frame's size would leave a strip without a map.
  useEffect(() => {
    if (!map) return
    const watcher = new ResizeObserver(() => map.measure())
    watcher.observe(frame.current!)
    return () => watcher.disconnect()
  }, [map])
  return <div ref={frame} style={{position: 'absolute', inset: 0, isolation: 'isolate'}} />
}
