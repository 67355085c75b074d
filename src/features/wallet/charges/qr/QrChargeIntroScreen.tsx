/*
 * Introduces the QR charge in two short steps and leads on to it.
 */
import {StyleSheet, Text, View} from 'react-native'
import {replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {bodyTextStyle14} from '@/design/text'

/**
 * The button replaces this route, so going back later does not show the introduction again.
 * `checkQrChargeOnboarding` stores that it is done before opening it, so leaving by the cross
 * counts as well.
 */
export const QrChargeIntroScreen = () => (
  <PicturePage
    picture="qr_charge_onboarding.svg"
    pictureSize={220}
    hasCross
    title="Cobra con un código QR sin compartir tus datos"
    bottom={<OrvelButton label="Siguiente" wide onPressed={() => replaceRoute('/orvelpay/cobro-qr')} />}
  >
    <View style={styles.steps}>
      <Step icon="rounded_blue_dollar_sign.svg" text="Ingresa el monto que necesitas cobrar" />
      <Step icon="qr_code_icon.svg" text="Genera un código QR para recibir el pago por este monto" />
    </View>
  </PicturePage>
)

const Step = ({icon, text}: {icon: string; text: string}) => (
  <View style={styles.step}>
    <Picture name={icon} width={24} height={24} color={kitBlue} />
    <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>{text}</Text>
  </View>
)

/**
 * `stretch` gives the steps the full width, and `flex` lets a long text wrap beside its icon.
 */
const styles = StyleSheet.create({
  steps: {alignSelf: 'stretch', rowGap: 20, marginTop: 8},
  step: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  text: {flex: 1},
})
