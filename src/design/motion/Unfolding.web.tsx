import {useEffect, useState} from 'react'
import type {UnfoldingProps} from './frames'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** Animates its height between zero and that of its content. */
export function Unfolding({isOpen, ms, onClosed, children}: UnfoldingProps) {
  const [isGrown, setIsGrown] = useState(false)
  const closed = useEffectEvent(onClosed)
  useEffect(() => {
    // The browser only animates the change if it has rendered the first state before.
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
