/*
 * Draws an arrow that points one way for a closed row and the other for an open one, and animates
 * only later changes, not the first appearance.
 */
import {useState} from 'react'
import {Motion} from '../motion/Motion'
import {kitGreyText} from '../palette'
import {Picture} from '../Picture'

type ExpandArrowProps = {isOpen: boolean; picture?: string; size?: number}

/** The arrow of an expandable row. It is turned over while the row is open. */
export function ExpandArrow({isOpen, picture = 'lib/assets/arrow_down.png', size = 24}: ExpandArrowProps) {
  const [shown, setShown] = useState({isOpen, turns: false})
  // Setting state during render makes React render again at once with `turns` on. Opening then
  // runs from 0 to 180 degrees, and closing from 180 to 0.
  if (shown.isOpen !== isOpen) setShown({isOpen, turns: true})
  const end = {degrees: isOpen ? 180 : 0}
  return (
    <Motion
      key={String(isOpen)}
      frames={[shown.turns ? {degrees: 180 - end.degrees} : end, end]}
      ms={200}
      curve="ease-in-out"
    >
      <Picture name={picture} width={size} height={size} color={kitGreyText} />
    </Motion>
  )
}
