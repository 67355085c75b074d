/*
 * Draws the scanner's back button as a chip with a framed arrow and a label. It knows nothing of
 * the lock; the screen leaves out the handler while a code is being handled.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreen, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {appTextStyle, scaledSpace} from '@/design/text'

/** Disabled without `onPress`. */
export function ScannerBackChip({onPress}: {onPress?: () => unknown}) {
  // The chip looks the same with and without a handler, as no style depends on it.
  return (
    <Tap onPress={onPress} reach={10} style={styles.chip}>
      <View style={styles.arrow}>
        <Picture name="chevron_left.svg" width={12} height={12} color={kitWhite} />
      </View>
      {scaledSpace(0.3)}
      <Text style={appTextStyle(kitWhite, 500, 16)}>Volver</Text>
    </Tap>
  )
}

/**
 * There is no padding on the left because the framed arrow fills that end; the right side needs it
 * for the text.
 */
const styles = StyleSheet.create({
  chip: {
    minHeight: 26,
    paddingRight: 15,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: kitBlue,
  },
  arrow: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: kitGreen,
  },
})
