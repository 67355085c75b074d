import {useState, type ReactNode} from 'react'
import {Unfolding} from '@/design/motion/Unfolding'

type FoldingProps = {isOpen: boolean; ms?: number; children: ReactNode}

/** Content that is there only while it is to be seen. */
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
