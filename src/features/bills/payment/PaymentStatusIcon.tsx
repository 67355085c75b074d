/*
 * Draws a fixed base picture with a small sign for the outcome at its lower right corner.
 */
import {StyleSheet, View} from 'react-native'
import {Picture} from '@/design/Picture'

/**
 * The keys are also the allowed values of the kind prop, so a new kind needs only an entry here.
 */
const signs = {
  success: 'check-green-circle.svg',
  error: 'close-red-circle.svg',
  warning: 'alert-triangle-mini.svg',
  processing: 'yellow-time-circle.svg',
}

export const PaymentStatusIcon = ({kind}: {kind: keyof typeof signs}) => (
  <View style={styles.icon}>
    <Picture name="payment-status-icon.svg" width={66} height={66} />
    <View style={styles.sign}>
      <Picture name={signs[kind]} width={24} height={24} />
    </View>
  </View>
)

/**
 * The negative offsets let the sign overhang the base. A radius of 12 makes its 24-wide white
 * backing round.
 */
const styles = StyleSheet.create({
  icon: {alignSelf: 'center', width: 66, height: 66},
  sign: {position: 'absolute', right: -4, bottom: -2, borderRadius: 12, backgroundColor: 'white'},
})
