import {useState, type ReactNode} from 'react'
import {Unfolding} from '@/design/motion/Unfolding'

type FoldingProps = {isOpen: boolean; ms?: number; children: ReactNode}

/** Renders its content only while it is open. */
export function Folding({isOpen, ms = 300, children}: FoldingProps) {
  const [isThere, setIsThere] = useState(isOpen)
  if (isOpen && !isThere) setIsThere(true)
  if (!isThere) return null
  return (
    <Unfolding isOpen={isOpen} ms={ms} onClosed={() => setIsThere(false)}>
      {children}
    </Unfolding>
  )
}
