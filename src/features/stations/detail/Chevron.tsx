import {useState} from 'react'
import {Motion} from '@/design/motion/Motion'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'

/** Points up while the content below is open. */
export function Chevron({isOpen, size = 16}: {isOpen: boolean; size?: number}) {
  const [first] = useState(isOpen)
  const [hasMoved, setHasMoved] = useState(false)
  if (isOpen !== first && !hasMoved) setHasMoved(true)
  const end = isOpen ? 0 : 180
  return (
    <Motion key={String(isOpen)} frames={[{degrees: hasMoved ? 180 - end : end}, {degrees: end}]} ms={300}>
      <Picture name="chevron_up.svg" width={size} height={size} color={kitGreyText} />
    </Motion>
  )
}
