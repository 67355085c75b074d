/*
 * Draws a minus step, the quantity and a plus step, and reports taps without keeping a count of
 * its own: the number changes when the parent passes a new `quantity`. A step that has reached its
 * limit gets no `onPress`, which also greys its icon. The upper limit is the `maxUnits` of the
 * cart.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitCardBorder, kitDisabledText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {maxUnits} from '../cart/CartLine'

type QuantityStepperProps = {
  quantity: number
  /** The name of the product, for screen readers. */
  name: string
  /**
   * Receives the difference, 1 or -1, and not the new quantity: at 3, the minus sends -1 and the
   * parent has to arrive at 2.
   */
  onChange: (units: number) => unknown
  /** Allows to remove the last unit, too. */
  removes?: boolean
  /** The small form, which fits on a picture. */
  isSmall?: boolean
}

export function QuantityStepper({quantity, name, onChange, removes = false, isSmall = false}: QuantityStepperProps) {
  // Includes 0. At 1 the minus is off, unless `removes` is set: then it shows the removal icon, is
  // announced as "Eliminar" and still sends -1.
  const isLast = quantity <= 1
  return (
    <View style={[styles.stepper, isSmall ? styles.small : styles.framed]}>
      <Step
        icon={isLast && removes ? 'card_remove_sign.svg' : 'card_minus_sign.svg'}
        label={isLast && removes ? `Eliminar ${name}` : `Quitar una unidad de ${name}`}
        onPress={isLast && !removes ? undefined : () => onChange(-1)}
      />
      <Text aria-live="polite" style={[mediumTextStyle(kitNavyText), styles.quantity]}>
        {quantity}
      </Text>
      <Step
        icon="card_plus_sign.svg"
        label={`Agregar una unidad de ${name}`}
        onPress={quantity >= maxUnits ? undefined : () => onChange(1)}
      />
    </View>
  )
}

const Step = ({icon, label, onPress}: {icon: string; label: string; onPress?: () => unknown}) => (
  <Tap onPress={onPress} label={label} reach={0} style={styles.step}>
    <Picture name={icon} width={18} height={18} color={onPress ? kitBlue : kitDisabledText} />
  </Tap>
)

const styles = StyleSheet.create({
  stepper: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', backgroundColor: kitWhite},
  framed: {height: 48, minWidth: 116, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 12},
  small: {height: 44, borderRadius: 22, boxShadow: '0 2px 8px #0C122D29'},
  step: {
    height: '100%',
    flexGrow: 1,
    width: 42,
    // Fits into the narrow tiles of a category.
    flexShrink: 1,
    minWidth: 26,
    alignItems: 'center',
    justifyContent: 'center',
  },
  quantity: {minWidth: 20, textAlign: 'center'},
})
