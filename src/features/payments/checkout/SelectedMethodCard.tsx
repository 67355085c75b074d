/*
 * Shows the refused payment method in the usual tile, with a "Cambiar" link as its action. The
 * refusal on the tile is worked out from the method and the payee on each render, not passed in.
 * Without onChange the link stays in place, but turns grey and has no handler.
 */
import {StyleSheet, Text} from 'react-native'
import {kitBlue, kitDisabledText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import type {Payee, PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {PaymentMethodTile} from '../methods/PaymentMethodTile'
import {refusalOf} from '../methods/refusalOf'

type SelectedMethodCardProps = {
  payee: Payee
  method: PaymentMethod
  /** `undefined` disables the link. */
  onChange: (() => unknown) | undefined
}

/** The payment method that was refused, with a link to change it. */
export const SelectedMethodCard = ({payee, method, onChange}: SelectedMethodCardProps) => (
  <PaymentMethodTile
    method={method}
    refusal={refusalOf(method, payee)}
    action={
      <Tap onPress={onChange} reach={12} style={styles.link}>
        <Text style={mediumTextStyle(onChange ? kitBlue : kitDisabledText)}>Cambiar</Text>
      </Tap>
    }
  />
)

const styles = StyleSheet.create({link: {paddingLeft: 8}})
