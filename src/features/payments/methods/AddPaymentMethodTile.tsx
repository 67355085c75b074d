/*
 * Draws a dashed, tappable row with a plus sign and a label, for adding a payment method.
 */
import {StyleSheet, Text, View} from 'react-native'
import {DashedOutlineBox} from '@/design/panels/DashedOutlineBox'
import {kitBannerBlue, kitBlue, kitNavyText, kitPaleBlueBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'

/**
 * `onPress` may be asynchronous, since its result can be of any type.
 */
type AddPaymentMethodTileProps = {label?: string; onPress: () => unknown}

/** Last tile of each list of payment methods. */
export function AddPaymentMethodTile({label = 'Agregar nueva tarjeta', onPress}: AddPaymentMethodTileProps) {
  return (
    <Tap onPress={onPress} reach={0}>
      <DashedOutlineBox
        colour={kitPaleBlueBorder}
        dashLength={6}
        gapLength={4}
        strokeWidth={1}
        radii={[16, 16, 16, 16]}
      >
        <View style={styles.row}>
          <View style={styles.plate}>
            <Picture name="icon_plus.svg" width={20} height={20} color={kitBlue} />
          </View>
          <Text style={[subtitleTextStyle({color: kitNavyText}), styles.label]}>{label}</Text>
        </View>
      </DashedOutlineBox>
    </Tap>
  )
}

/**
 * The plate and the padding add up to 14 + 40 + 14 = 68, so `minHeight` gives a row with a
 * one-line label its height of 72. The label takes the width that is left, so a long one wraps
 * beside the plate and the row grows.
 */
const styles = StyleSheet.create({
  row: {minHeight: 72, flexDirection: 'row', alignItems: 'center', columnGap: 14, padding: 14},
  plate: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  label: {flex: 1},
})
