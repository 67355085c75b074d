import type {ReactNode} from 'react'
import {Pressable, StyleSheet, type Role, type StyleProp, type ViewStyle} from 'react-native'
import {ReachArea, useTapping} from './tapping'
import {rendered, type AnyText} from '@/values/records'

type TapProps = {
  /** Without an action it is shown, but off. */
  onPress?: (() => unknown) | null
  /** What a screen reader says; the text inside when left out. */
  label?: AnyText
  role?: Role
  style?: StyleProp<ViewStyle>
  /** Drawn under the finger instead of a light fading. */
  highlight?: string
  /**
   * How far beyond its edges it can be hit at least; fingers find 44 points in any case. With 0 it ends at its edges:
   * for what stands close together.
   */
  reach?: number
  /** Keys and screen readers pass it by: they do the same in another way. */
  forFingersOnly?: boolean
  checked?: boolean
  selected?: boolean
  expanded?: boolean
  children?: ReactNode
}

/** Whatever can be tapped. */
export function Tap({
  onPress,
  label,
  role = 'button',
  style,
  highlight,
  reach,
  forFingersOnly = false,
  children,
  ...state
}: TapProps) {
  const tapping = useTapping(role, reach, state.selected)
  return (
    <Pressable
      {...tapping}
      role={role}
      aria-label={rendered(label)}
      aria-checked={state.checked}
      aria-selected={state.selected}
      aria-expanded={state.expanded}
      aria-hidden={forFingersOnly || undefined}
      tabIndex={forFingersOnly ? -1 : undefined}
      disabled={!onPress}
      onPress={() => void onPress?.()}
      style={({pressed}) => [style, pressed && (highlight ? {backgroundColor: highlight} : styles.pressed)]}
    >
      {children}
      {!!onPress && <ReachArea reach={reach} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({pressed: {opacity: 0.6}})
