/*
 * Introduces the nightly top-up before the user chooses an amount for it. The page draws
 * `benefits` as rows of an icon and a text, and its only button calls `choose`, which logs the
 * step and opens the amount page.
 */
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavy} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {bodyTextStyle16} from '@/design/text'
import {logZezView, tagZez} from '../zezEvents'

/**
 * The icon's name is also the key of its row, so two benefits must not share an icon.
 */
const benefits = [
  {
    icon: 'lib/assets/traditional_charge_icon.png',
    text: 'Selecciona el monto que quieras y comienza el día con tu zez! cargada.',
  },
  {
    icon: 'lib/assets/schedule_recharge_icon.png',
    text: 'Entre las 0:00 y 3:00 am cargaremos la diferencia entre el saldo de tu zez! y el monto que quieres mantener. Si no existe diferencia, no cargaremos nada',
  },
  {icon: 'rocket.svg', text: 'Recuerda que puedes desactivar el servicio en cualquier momento.'},
]

function choose() {
  tagZez('Onboarding_ALT_Continuar')
  logZezView('automaticAmount')
  // The amount page also serves single top-ups, which open it with `isAutomatic: false`, so the
  // flag decides what the amount is for. No card is passed along here.
  openRoute('/zez/monto', {isAutomatic: true})
}

export const ZezAutoTopUpOnboardingScreen = () => (
  <PicturePage
    barTitle="Carga tarjeta zez! automática"
    barTitleColor={kitNavy}
    hasCross
    picture="lib/assets/automatic_charge_zez.png"
    title="Carga zez! automática nocturna"
    bottom={<OrvelButton label="Continuar" wide onPressed={choose} />}
  >
    <View style={styles.list}>
      {benefits.map(({icon, text}) => (
        <View key={icon} style={styles.row}>
          <Picture name={icon} width={24} height={24} />
          <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
        </View>
      ))}
    </View>
  </PicturePage>
)

/**
 * `flex: 1` gives the text the width that the icon leaves, so that the long benefit wraps inside
 * its row.
 */
const styles = StyleSheet.create({
  list: {alignSelf: 'stretch', rowGap: 20, marginTop: 20},
  row: {flexDirection: 'row', columnGap: 18},
  text: {flex: 1},
})
