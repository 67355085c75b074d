import {useRef, type ReactNode} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {CloseContext} from './closing'
import {useDialogFocus} from './focus'
import {scrollAccessibilityProps} from '../lists/scrollAccessibilityProps'
import {Motion} from '../motion/Motion'
import {kitWhite} from '../palette'

type DialogCardProps = {
  /** The function that `ask` passes on: buttons inside close the dialog with it. */
  onClose: (answer?: never) => void
  children: ReactNode
  /** Distance to the sides of the screen. */
  margin?: number
  /** Radius of the corners. */
  radius?: number
}

/** The white card of a dialog, over a dimmed screen. */
export function DialogCard({onClose, children, margin = 32, radius = 18}: DialogCardProps) {
  const screen = useRef<View>(null)
  useDialogFocus(screen)
  return (
    <CloseContext value={onClose as (answer?: unknown) => void}>
      <View ref={screen} onAccessibilityEscape={() => onClose()} style={[styles.screen, {paddingHorizontal: margin}]}>
        <Motion frames={[{opacity: 0}, {opacity: 1}]} ms={150} style={[StyleSheet.absoluteFill, styles.dim]} />
        <Motion
          frames={[{opacity: 0, scale: 0.94}, {opacity: 1}]}
          ms={180}
          style={[styles.card, {borderRadius: radius}]}
        >
          <ScrollView
            {...scrollAccessibilityProps({role: 'dialog', 'aria-modal': true})}
            bounces={false}
            keyboardShouldPersistTaps="handled"
          >
            {children}
          </ScrollView>
        </Motion>
      </View>
    </CloseContext>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1, justifyContent: 'center', paddingVertical: 24},
  dim: {backgroundColor: '#0000008A'},
  card: {maxHeight: '100%', flexShrink: 1, backgroundColor: kitWhite, overflow: 'hidden'},
})
