/*
 * Explains the benefits of receiving a salary in the wallet and lets the user send the account's
 * details to an employer. The button logs the tap and then shares a fixed greeting followed by the
 * account data. The styles and helpers declared below the screen are read only when it renders, by
 * which time the module has been evaluated.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreen, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {shareOrCopy} from '@/design/sharing'
import {accentTextStyle, bodyTextStyle16} from '@/design/text'
import {useLines} from '@/design/useLines'
import {logButton} from '../walletEvents'
import {accountDataText} from './openAccountData'

/**
 * `as const` keeps each entry a pair, so the icon and the text have their own types when taken
 * apart. The icons are also the React keys and must differ.
 */
const benefits = [
  ['wallet_with_card.svg', 'Tu cuenta no tiene costos de uso ni\nde mantención.'],
  ['transfer_icon.svg', 'Tus transferencias son gratis a\ntodos los bancos.'],
  ['wallet_points_brio.svg', 'Acumula puntos brio y obtén\nbeneficios exclusivos.'],
] as const

/**
 * Ends with an empty line, because the account data is appended directly and has to start its own
 * paragraph.
 */
const greeting =
  'Hola, \nQuisiera cambiar la cuenta de depósito de mi sueldo a mi cuenta Orvel Pay.\n\nAdjunto los datos de mi cuenta:\n\n'

export function SalaryDepositScreen() {
  return (
    <Screen
      hasCross
      hasSystemBack={false}
      contentStyle={styles.content}
      bottom={
        <OrvelButton
          label="Compartir datos"
          wide
          style={greenButton()}
          onPressed={share}
          trailingIcon={({color}) => <Picture name="share_arrow_icon.svg" width={20} height={20} color={color} />}
        />
      }
    >
      <Picture name="awareness_hand_coins_logo.svg" width={160} height={160} />
      <Heading size={24} style={styles.text}>
        Recibe tu sueldo en Orvel Pay
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text, styles.subtitle]}>
        Sólo debes compartir los datos de tu cuenta a tu empleador.
      </Text>
      <View style={styles.benefits}>
        {benefits.map(([icon, text]) => (
          <Benefit key={icon} icon={icon} text={text} />
        ))}
      </View>
    </Screen>
  )
}

/**
 * A component of its own, so that `useLines` is called once per benefit and not in the screen's
 * loop, as React requires of hooks.
 */
const Benefit = ({icon, text}: {icon: string; text: string}) => (
  <View style={styles.benefit}>
    <Picture name={icon} width={24} height={24} />
    <Text style={[bodyTextStyle16(kitGreyText), styles.stretch]}>{useLines(text)}</Text>
  </View>
)

/**
 * Replaces only the fill, border and text style, and the rest stays as in the primary button.
 */
const greenButton = () =>
  OrvelButtonStyle.primary.copyWith({
    enabledFillColor: kitGreen,
    enabledBorderColor: kitGreen,
    enabledTextStyle: accentTextStyle(),
  })

/**
 * The message is put together on the tap, so it holds the account data of that moment.
 */
async function share() {
  logButton('oPayAbonoSueldo_boton_compartirDatos', 'oPayAbonoSueldo')
  await shareOrCopy(greeting + accountDataText(), 'Datos para el sueldo', 'Copiamos el mensaje para tu empleador')
}

/**
 * `content` centres its children, so `benefits` needs `stretch` to fill the width and keep its
 * icons in line at the left.
 */
const styles = StyleSheet.create({
  content: {alignItems: 'center'},
  text: {textAlign: 'center', paddingHorizontal: 20},
  subtitle: {marginTop: 8},
  benefits: {alignSelf: 'stretch', marginTop: 40, paddingHorizontal: 16, rowGap: 16},
  benefit: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  stretch: {flex: 1},
})
