import {useContext, useRef, type ReactNode} from 'react'
import {Pressable, ScrollView, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {AboveKeyboard} from './fields/AboveKeyboard'
import {scrollAccessibilityProps} from './lists/scrollAccessibilityProps'
import {CloseContext} from './overlays/closing'
import {useDialogFocus} from './overlays/focus'
import {Motion} from './motion/Motion'
import {kitDisabledFill, kitWhite} from './palette'

type SheetProps = {
  /** The function that `ask` passes on: `ask(answer => <Sheet onClose={answer}>…</Sheet>, 'sheet')`. */
  onClose: (answer?: never) => void
  /** Name for screen readers, if the sheet shows no title. */
  label?: string
  /** Radius of the upper corners. */
  radius?: number
  /** Opacity of the dark layer over the page behind, from 0 to 1. */
  dim?: number
  background?: string
  hasHandle?: boolean
  /** Minimum distance to the top of the screen. */
  above?: number
  /** A tap beside the sheet does not close it. */
  stays?: boolean
  /** False for content that scrolls by itself. It then takes the full height. */
  scrolls?: boolean
  /** The first child stays in place while the others scroll. It needs a background. */
  hasFixedTop?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** A bottom sheet that is as high as its content. */
export function Sheet({
  onClose,
  label,
  radius = 20,
  dim = 0.54,
  background = kitWhite,
  hasHandle = false,
  above = 24,
  stays = false,
  scrolls = true,
  hasFixedTop = false,
  style,
  children,
}: SheetProps) {
  const insets = useContext(SafeAreaInsetsContext)
  const screen = useRef<View>(null)
  const scroll = useRef<ScrollView>(null)
  useDialogFocus(screen)
  const bottom = insets?.bottom ?? 0
  const shape = {borderTopLeftRadius: radius, borderTopRightRadius: radius, backgroundColor: background}
  return (
    <CloseContext value={onClose as (answer?: unknown) => void}>
      <View ref={screen} onAccessibilityEscape={stays ? undefined : () => onClose()} style={styles.screen}>
        <Motion frames={[{opacity: 0}, {opacity: 1}]} ms={200} style={StyleSheet.absoluteFill}>
          <View style={[styles.full, {backgroundColor: `rgba(0, 0, 0, ${dim})`}]} />
        </Motion>
        <AboveKeyboard inset={bottom} scroll={scroll}>
          <View style={[styles.place, {paddingTop: (insets?.top ?? 0) + above}]}>
            <Pressable aria-hidden tabIndex={-1} onPress={stays ? undefined : () => onClose()} style={styles.beside} />
            <Motion
              frames={[{y: 400, opacity: 0}, {y: 0}]}
              ms={220}
              style={[styles.sheet, shape, !scrolls && styles.full, {paddingBottom: bottom}]}
            >
              {hasHandle && <View style={styles.handle} />}
              {scrolls ? (
                <ScrollView
                  ref={scroll}
                  {...scrollAccessibilityProps({role: 'dialog', 'aria-modal': true, 'aria-label': label})}
                  bounces={false}
                  stickyHeaderIndices={hasFixedTop ? [0] : undefined}
                  keyboardShouldPersistTaps="handled"
                  contentContainerStyle={style}
                >
                  {children}
                </ScrollView>
              ) : (
                <View role="dialog" aria-modal aria-label={label} style={[styles.full, style]}>
                  {children}
                </View>
              )}
            </Motion>
          </View>
        </AboveKeyboard>
      </View>
    </CloseContext>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1, overflow: 'hidden'},
  beside: {...StyleSheet.absoluteFill, cursor: 'auto'},
  place: {flex: 1, justifyContent: 'flex-end'},
  sheet: {maxHeight: '100%', flexShrink: 1, overflow: 'hidden'},
  full: {flex: 1},
  handle: {alignSelf: 'center', width: 40, height: 4, marginTop: 8, borderRadius: 2, backgroundColor: kitDisabledFill},
})
