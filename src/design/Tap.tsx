import {useContext, useRef, type ReactNode, type RefObject} from 'react'
import {Pressable, StyleSheet, type Role, type StyleProp, type View, type ViewStyle} from 'react-native'
import {rememberPressed} from './overlays/focus'
import {InFront} from './overlays/inFront'
import {ReachArea, usePressProps} from './pressProps'
import {isWaiting} from './waiting'
import {rendered, type AnyText} from '@/values/records'

type TapProps = {
  ref?: RefObject<View | null>
  /** Null or `undefined` disables it. */
  onPress?: (() => unknown) | null
  /** Text for screen readers. Without it, they read the text inside. */
  label?: AnyText
  role?: Role
  style?: StyleProp<ViewStyle>
  /** Background while it is pressed. Without it, the control fades a little. */
  highlight?: string
  /**
   * Minimum distance in points by which touches may miss the control. Touch targets are at least 44 points high and
   * wide in any case. 0 limits them to the control itself, for controls that are close together.
   */
  reach?: number
  /** Hidden from keyboard and screen readers, which have another way to do the same. */
  forFingersOnly?: boolean
  checked?: boolean
  selected?: boolean
  expanded?: boolean
  children?: ReactNode
}

let presses = 0

/** Returns how often the user has pressed a control. */
export const countPresses = () => presses

/** A touchable area. All buttons, links and choices are based on it. */
export function Tap({
  ref,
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
  const pressProps = usePressProps(role, reach, state.selected)
  const own = useRef<View>(null)
  const view = ref ?? own
  const isInFront = useContext(InFront)
  const press = () => {
    // Screen readers can press controls below the waiting overlay: toasts, and pages until the overlay becomes visible.
    if (isWaiting()) return
    // On phones a touch still ends here after another page has opened.
    if (!isInFront()) return
    presses++
    rememberPressed(view)
    void onPress?.()
  }
  return (
    <Pressable
      {...pressProps}
      ref={view}
      role={role}
      aria-label={rendered(label)}
      aria-checked={state.checked}
      aria-selected={state.selected}
      aria-expanded={state.expanded}
      aria-hidden={forFingersOnly || undefined}
      tabIndex={forFingersOnly ? -1 : undefined}
      disabled={!onPress}
      onPress={press}
      style={({pressed}) => [style, pressed && (highlight ? {backgroundColor: highlight} : styles.pressed)]}
    >
      {children}
      {!!onPress && <ReachArea reach={reach} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({pressed: {opacity: 0.6}})
