import {useState, type ReactNode} from 'react'
import {Unfolding} from '../../../design/motion/Unfolding'

/** Content that is there only while it is to be seen. */
export function Folding({isOpen, children}: {isOpen: boolean; children: ReactNode}) {
  const [isThere, setIsThere] = useState(isOpen)
  if (isOpen && !isThere) setIsThere(true)
  if (!isThere) return null
  return (
    <Unfolding isOpen={isOpen} ms={300} onClosed={() => setIsThere(false)}>
      {children}
    </Unfolding>
  )
}
