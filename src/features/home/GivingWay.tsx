import {useLayoutEffect, useRef, useState, type ReactNode} from 'react'
import {View} from 'react-native'
import type {SlidingHandle} from '@/design/motion/frames'
import {Sliding} from '@/design/motion/Sliding'

const ms = 350

type GivingWayProps = {
  /** Height of the content above. */
  height: number
  /** Returns `false` while the content above is out of sight: the scroll view then keeps the position. */
  isSeen: () => boolean
  children: ReactNode
}

/**
 * Slides to its new position when content above appears or disappears. Ignores touches until it has arrived, because
 * they would hit the wrong button.
 */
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
    // The old position has to be painted once before the animation starts.
    const frame = requestAnimationFrame(() =>
      requestAnimationFrame(() => void content.current?.moveTo(0, 0, ms).then(() => setIsMoving(false))),
    )
    return () => cancelAnimationFrame(frame)
    // Only a new height starts the animation.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [height])
  return (
    <Sliding ref={content}>
      <View style={isMoving && {pointerEvents: 'none'}}>{children}</View>
    </Sliding>
  )
}
