import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View, type Role, type StyleProp, type ViewStyle} from 'react-native'

type TapProps = {
  /** Without an action it is shown, but off. */
  onPress?: (() => unknown) | null
  /** What a screen reader says; the text inside when left out. */
  label?: string
  role?: Role
  style?: StyleProp<ViewStyle>
  /** Drawn under the finger instead of a light fading. */
  highlight?: string
  /** How far beyond its edges it can still be hit. Fingers need 40 points. */
  reach?: number
  checked?: boolean
  selected?: boolean
  expanded?: boolean
  children?: ReactNode
}

/** Whatever can be tapped. */
export function Tap({onPress, label, role = 'button', style, highlight, reach, children, ...state}: TapProps) {
  return (
    <Pressable
      role={role}
      aria-label={label}
      aria-checked={state.checked}
      aria-selected={state.selected}
      aria-expanded={state.expanded}
      disabled={!onPress}
      hitSlop={reach}
      onPress={() => void onPress?.()}
      style={({pressed}) => [style, pressed && (highlight ? {backgroundColor: highlight} : styles.pressed)]}
    >
      {children}
      {/* Browsers know no slop around an element, but a child may reach over its edge. */}
      {!!reach && !!onPress && <View style={[styles.reach, {inset: -reach}]} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pressed: {opacity: 0.6},
  reach: {position: 'absolute'},
})
