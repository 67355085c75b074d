import {StyleSheet, Text} from 'react-native'
import {OrvelGradientButton} from '@/design/controls/OrvelGradientButton'
import {kitBlue, kitDeepBlue, kitGreen, withOpacity} from '@/design/palette'
import {PopInAmountText} from '@/design/purchases/PopInAmountText'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'
import {pesos} from '@/values/thousands'

/** The green primary button of the stores. High contrast removes its background and shows the border. */
export const StoreButton = ({label, onPress}: {label: string; onPress?: () => unknown}) => (
  <OrvelGradientButton
    label={label}
    onPressed={onPress}
    gradientColors={[kitGreen, kitGreen]}
    height={48}
    radius={15}
    borderWidth={1}
    splashColor="#82D2F5"
  />
)

/** The primary button with a price. */
export function AmountButton({label, amount, onPress}: {label: string; amount: number; onPress?: () => unknown}) {
  const color = onPress ? kitDeepBlue : withOpacity(kitDeepBlue, 0.3)
  return (
    <Tap
      onPress={onPress}
      label={`${label} ${pesos(amount)}`}
      reach={0}
      style={[styles.button, !onPress && styles.off]}
    >
      <Text style={subtitleTextStyle({color})}>{label}</Text>
      <PopInAmountText text={`$ ${pesos(amount).slice(1)}`} color={color} />
    </Tap>
  )
}

const styles = StyleSheet.create({
  button: {
    // On narrow screens it wraps below the stepper. The amount must not decide about that: the stepper would jump.
    flexGrow: 1,
    flexBasis: 160,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    paddingHorizontal: 16,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: kitGreen,
  },
  off: {backgroundColor: withOpacity(kitBlue, 0.05)},
})
