import {useEffect, useState} from 'react'
import type {UnfoldingProps} from './frames'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** Grows to the height of its content, and back to nothing. */
export function Unfolding({isOpen, ms, onClosed, children}: UnfoldingProps) {
  const [isGrown, setIsGrown] = useState(false)
  const closed = useEffectEvent(onClosed)
  useEffect(() => {
    // The browser must have drawn the one state before it can move to the other.
    const frame = requestAnimationFrame(() => setIsGrown(isOpen))
    const timer = isOpen ? undefined : setTimeout(closed, ms)
    return () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
    }
  }, [isOpen, ms])
  return (
    <div
      style={{
        display: 'grid',
        gridTemplateRows: isGrown ? '1fr' : '0fr',
        transition: `grid-template-rows ${ms}ms ease-in`,
      }}
    >
      <div style={{minHeight: 0, overflow: 'hidden'}}>{children}</div>
    </div>
  )
}
