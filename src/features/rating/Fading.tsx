import {useState, type ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {Motion} from '@/design/motion/Motion'

type FadingProps = {isShown: boolean; style?: StyleProp<ViewStyle>; children?: ReactNode}

/** Fades its children in and out. Children that are shown from the start appear without a transition. */
export function Fading({isShown, style, children}: FadingProps) {
  const [state, setState] = useState({isShown, hasChanged: false})
  if (state.isShown !== isShown) setState({isShown, hasChanged: true})
  if (!isShown && !state.hasChanged) return null
  const frames = isShown ? [{opacity: 0}, {opacity: 1}] : [{opacity: 1}, {opacity: 0}]
  return (
    <Motion key={String(isShown)} frames={frames} ms={state.hasChanged ? 250 : 0} style={style}>
      {children}
    </Motion>
  )
}
