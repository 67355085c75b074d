import {Text} from 'react-native'
import {Motion} from '../motion/Motion'
import {kitNavyText} from '../palette'
import {buildTextStyle} from '../text'
import type {AnyText} from '@/values/records'

type PopInAmountTextProps = {
  text: AnyText
  /** Scale at the start of the animation. */
  startScale?: number
  /** Without it the text is not animated. */
  animates?: boolean
  color?: string
  size?: number
}

/** An amount with an animation when it first appears, but not when it changes. */
export function PopInAmountText({
  text,
  startScale = 1.4,
  animates = true,
  color = kitNavyText,
  size = 16,
}: PopInAmountTextProps) {
  const amount = <Text style={buildTextStyle({color, size, weight: 500})}>{text}</Text>
  if (!animates) return amount
  // The text first grows a little further, and at the end shrinks a little too much, as if on a spring.
  const swing = (startScale - 1) / 10
  const scales = [startScale, startScale + swing, 1 + swing, 1 - swing, 1]
  return (
    <Motion frames={scales.map((scale, at) => ({scale, opacity: at ? 1 : 0.1}))} ms={400} curve="ease-in-out">
      {amount}
    </Motion>
  )
}
