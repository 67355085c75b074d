/*
 * Lays out a payment method as a row: an optional leading control, the picture, the name with its
 * digits, and a mark or control at the end. Without an `action` the whole row is a radio button
 * for pickers; with one it is a plain view, and the control handles its own taps. A refusal greys
 * the row, adds a chip with the reason and takes away the press handler.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {
  kitCardBorder,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitSurfaceBlue,
  kitWhite,
  warningGround,
  warningText,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {PaymentMethodIcon} from './PaymentMethodIcon'

type PaymentMethodTileProps = {
  method: PaymentMethod
  isChosen?: boolean
  onPress?: () => unknown
  /** Why the method can't pay here, in two words. The tile is disabled then. */
  refusal?: string
  /**
   * Switched off where the surroundings draw the border, as in the wallet's box.
   */
  isFramed?: boolean
  /** Replaces the picture for the method's kind. */
  picture?: string
  /** Replaces the hidden digits. */
  mask?: string
  /** Replaces the radio button. The tile itself can't be chosen then. */
  action?: ReactNode
  /** Shown before the picture. */
  leading?: ReactNode
}

/** A payment method in a list of choices. */
export function PaymentMethodTile({
  method,
  isChosen = false,
  onPress,
  refusal,
  isFramed = true,
  picture,
  mask = '****',
  action,
  leading,
}: PaymentMethodTileProps) {
  // Without digits the second line is left out, mask included. With '1234' and the default mask it
  // reads "****1234".
  const {name, lastDigits: digits} = method
  const content = (
    <>
      {leading}
      <View style={!!refusal && styles.faded}>
        <PaymentMethodIcon method={method} picture={picture} />
      </View>
      <View style={styles.texts}>
        <View style={styles.name}>
          <Text style={subtitleTextStyle({color: refusal ? kitDisabledText : kitNavyText})}>{name}</Text>
          {!!refusal && (
            <View style={styles.chip}>
              <Text style={mediumTextStyle12(warningText)}>{refusal}</Text>
            </View>
          )}
        </View>
        {!!digits && <Text style={mediumTextStyle12(refusal ? kitDisabledText : kitGreyText)}>{mask + digits}</Text>}
      </View>
      {action ?? <Picture name={markOf(isChosen, !!refusal)} width={24} height={24} />}
    </>
  )
  const look = [styles.tile, isFramed && styles.frame, !!refusal && styles.refused]
  // A control inside a tappable row would compete with the row for taps, so the row is a plain
  // view here. An empty `<View />` counts as an action too and simply hides the radio button.
  if (action) return <View style={look}>{content}</View>
  return (
    <Tap role="radio" checked={isChosen} onPress={refusal ? undefined : onPress} reach={0} style={look}>
      {content}
    </Tap>
  )
}

/**
 * A refused method that was already chosen keeps a selected mark in its disabled form, so the user
 * can still see what the current choice is.
 */
function markOf(isChosen: boolean, isOff: boolean): string {
  if (isOff) return isChosen ? 'radio-selected-disabled.svg' : 'radio_button_disabled.svg'
  return isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'
}

const styles = StyleSheet.create({
  tile: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  frame: {borderWidth: 1, borderColor: kitCardBorder},
  refused: {backgroundColor: kitSurfaceBlue},
  faded: {opacity: 0.4},
  texts: {flex: 1, rowGap: 2},
  name: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2},
  chip: {borderRadius: 24, paddingHorizontal: 8, paddingVertical: 2, backgroundColor: warningGround},
})
