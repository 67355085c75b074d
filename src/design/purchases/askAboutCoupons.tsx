import {useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '../Heading'
import {useClose} from '../overlays/closing'
import {CloseControl} from '../controls/CloseControl'
import {OrvelButton} from '../OrvelButton'
import {OrvelButtonStyle} from '../OrvelButtonStyle'
import {kitGreyText} from '../palette'
import {ask} from '../questions'
import {Sheet} from '../Sheet'
import {bodyTextStyle14} from '../text'
import {firebaseGenericTag} from '@/platform/analytics'

type CouponReminder = {
  /** Renders the coupons, for example as a `CouponCarousel`. Call `redraw` after each choice. */
  drawCoupons: (redraw: () => void) => ReactNode
  isChosen: () => boolean
  /** Describes the purchase for analytics. */
  sale: {tipo_origen: string; id_empresa: string}
}

/**
 * Reminds the user of available coupons before a payment without one. Returns `true` when they continue, with or
 * without a coupon.
 */
export async function askAboutCoupons(reminder: CouponReminder): Promise<boolean> {
  const choice = await ask<Choice>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <CouponReminderSheet {...reminder} />
      </Sheet>
    ),
    'sheet',
  ).answered
  if (!choice) return false
  firebaseGenericTag(`pago_modalcupones_${choice}`, reminder.sale)
  return true
}

type Choice = 'usarcupon' | 'continuarsincupon'

function CouponReminderSheet({drawCoupons, isChosen}: CouponReminder) {
  const close = useClose()
  const [, setDrawn] = useState(0)
  const hasCoupon = isChosen()
  const go = (choice: Choice) => () => close(choice)
  return (
    <>
      <View style={styles.header}>
        <Heading size={18} style={styles.title}>
          ¿Ya revisaste tus cupones?
        </Heading>
        <CloseControl on="sheet" />
      </View>
      <Text style={[bodyTextStyle14(kitGreyText), styles.inset]}>
        Revisa y selecciona el que aplique a tu compra, no pierdas la oportunidad de ahorrar.
      </Text>
      {drawCoupons(() => setDrawn(drawn => drawn + 1))}
      <View style={[styles.inset, styles.buttons]}>
        <OrvelButton
          label="Continuar sin cupón"
          wide
          style={OrvelButtonStyle.text}
          onPressed={hasCoupon ? undefined : go('continuarsincupon')}
        />
        <OrvelButton label="Usar cupón" wide onPressed={hasCoupon ? go('usarcupon') : undefined} />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  sheet: {paddingVertical: 24, rowGap: 16},
  header: {flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingHorizontal: 24},
  title: {flex: 1},
  inset: {paddingHorizontal: 24},
  buttons: {rowGap: 8},
})
