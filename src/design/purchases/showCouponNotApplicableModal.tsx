import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '../Heading'
import {useClose} from '../overlays/closing'
import {DialogCard} from '../overlays/DialogCard'
import {OrvelButton} from '../OrvelButton'
import {kitGreyText} from '../palette'
import {Picture} from '../Picture'
import {ask} from '../questions'
import {kitTextStyle14Medium, scaledDimension} from '../text'

/** Explains why a chosen coupon gives no discount. Usually it does not apply to the products. */
export function showCouponNotApplicableModal(
  reason = 'Lo sentimos, este cupón no puede aplicarse a tus productos actuales.',
): Promise<void> {
  return ask(answer => (
    <DialogCard onClose={answer} margin={40}>
      <Notice reason={reason} />
    </DialogCard>
  )).answered
}

function Notice({reason}: {reason: string}) {
  const close = useClose()
  return (
    <View style={styles.content}>
      {scaledDimension()}
      <Picture name="lib/assets/state_rejected.png" size={50} />
      {scaledDimension(0.5)}
      <Heading size={18} style={styles.text}>
        No fue posible aplicar este cupón
      </Heading>
      {scaledDimension(0.6)}
      <Text style={[kitTextStyle14Medium({color: kitGreyText}), styles.text, styles.message]}>{reason}</Text>
      {scaledDimension(0.8)}
      <OrvelButton label="Entendido" wide onPressed={() => close()} />
      {scaledDimension(0.5)}
      {scaledDimension()}
    </View>
  )
}

const styles = StyleSheet.create({
  content: {paddingHorizontal: 24, alignItems: 'center'},
  text: {textAlign: 'center'},
  message: {marginHorizontal: 10},
})
