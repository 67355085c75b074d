/*
 * Draws a selector row's arrow, which turns only when the selection changes, not when it first
 * appears.
 */
import {useState} from 'react'
import {Motion} from '../../../design/motion/Motion'
import {kitGreyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'

/** Of a selector's row: turned over while the row is the chosen one. */
export function ExpandArrow({isSelected}: {isSelected: boolean}) {
  const [shown, setShown] = useState({isSelected, turns: false})
  // Selecting turns it from 0 to 180 degrees, deselecting from 180 to 0; the changed key makes
  // Motion start afresh.
  if (shown.isSelected !== isSelected) setShown({isSelected, turns: true})
  const end = {degrees: isSelected ? 180 : 0}
  return (
    <Motion
      key={String(isSelected)}
      frames={[shown.turns ? {degrees: 180 - end.degrees} : end, end]}
      ms={200}
      curve="ease-in-out"
    >
      <Picture name="lib/assets/arrow_down.png" width={24} height={24} color={kitGreyText} />
    </Motion>
  )
}
