/*
 * Draws the block under the camera: a row with a picture and texts and, while manual entry is
 * shown, something to tap beneath it. The caller can swap each part: `header` takes the place of
 * the animation, `customText` that of both texts, and `bottomView` that of the bar. The panel
 * keeps no state and hands a tap on the bar to `onManualEntry`.
 */
import {useContext, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {ScannerHelpAnimation} from '@/design/motion/KitAnimation'
import {kitDeepBlue, kitWhite, withOpacity} from '@/design/palette'
import {baseSpacingUnit, heightFactor} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {appTextStyle, scaledDimension} from '@/design/text'
import {ManualEntryToggleRow} from './ManualEntryToggleRow'

type ScannerInstructionPanelProps = {
  title?: string
  /**
   * An empty string removes the subtitle together with the gap above it. Leaving it out shows the
   * default text instead.
   */
  subtitle?: string
  customText?: ReactNode
  header?: ReactNode
  /**
   * When false, `bottomView` is not rendered either.
   */
  showManualEntry: boolean
  /** Left out while no code can be typed. */
  onManualEntry?: () => unknown
  /** Replaces the bar for typing a code. */
  bottomView?: ReactNode
}

/** Instructions below the camera. */
export function ScannerInstructionPanel({
  title = 'Para iniciar apunta al código y escanéalo',
  subtitle = 'Si tienes problemas, ingresa el código bajo el QR manualmente.',
  customText,
  header,
  showManualEntry,
  onManualEntry,
  bottomView,
}: ScannerInstructionPanelProps) {
  // Without a provider the inset counts as 0. It is added once: to the panel itself when manual
  // entry is hidden, otherwise to the bar, whose white background then reaches the lower edge.
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  const padding = baseSpacingUnit() / 1.5
  return (
    <View style={[styles.panel, !showManualEntry && {paddingBottom: bottom + 20}]}>
      <View style={styles.row}>
        {header ?? <ScannerHelpAnimation />}
        <View style={[styles.texts, {paddingLeft: 12 * heightFactor()}]}>
          {customText ?? (
            <>
              <Text style={appTextStyle(withOpacity(kitWhite, 0.9), 400, 16)}>{title}</Text>
              {!!subtitle && scaledDimension(0.7)}
              {!!subtitle && <Text style={appTextStyle(withOpacity(kitWhite, 0.78), 400, 14)}>{subtitle}</Text>}
            </>
          )}
        </View>
      </View>
      {showManualEntry &&
        (bottomView ?? (
          <Tap onPress={onManualEntry} style={[styles.bar, {paddingTop: padding, paddingBottom: padding + bottom}]}>
            <ManualEntryToggleRow expanded={false} active={!!onManualEntry} />
          </Tap>
        ))}
    </View>
  )
}

const styles = StyleSheet.create({
  panel: {
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: withOpacity(kitDeepBlue, 0.98),
    paddingTop: 20,
  },
  row: {flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: 20, paddingBottom: 20},
  texts: {flex: 1},
  bar: {
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: kitWhite,
    paddingHorizontal: 20,
  },
})
