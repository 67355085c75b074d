import {useLayoutEffect, useRef, useState, type ReactNode} from 'react'
import {View} from 'react-native'
import type {SlidingHandle} from '@/design/motion/frames'
import {Sliding} from '@/design/motion/Sliding'

const ms = 350

type GivingWayProps = {
  /** Of what stands above. */
  height: number
  /** False while that is out of sight, where the page keeps its place by itself. */
  isSeen: () => boolean
  children: ReactNode
}

/** Glides to its new place when something appears above it or goes. Until it has arrived, taps would miss. */
export function GivingWay({height, isSeen, children}: GivingWayProps) {
  const content = useRef<SlidingHandle>(null)
  const before = useRef(height)
  const [isMoving, setIsMoving] = useState(false)
  useLayoutEffect(() => {
    const distance = before.current - height
    before.current = height
    if (!distance || !isSeen()) return
    setIsMoving(true)
    void content.current?.moveTo(0, distance, 0)
    // The old place has to be painted once before the movement can begin.
    const frame = requestAnimationFrame(() =>
      requestAnimationFrame(() => void content.current?.moveTo(0, 0, ms).then(() => setIsMoving(false))),
    )
    return () => cancelAnimationFrame(frame)
    // Only a new height is a reason to move.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [height])
  return (
    <Sliding ref={content}>
      <View style={isMoving && {pointerEvents: 'none'}}>{children}</View>
    </Sliding>
  )
}
