import {StyleSheet, Text, View} from 'react-native'
import {CloseControl} from '@/design/controls/CloseControl'
import {replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {bodyTextStyle14, boldTextStyle} from '@/design/text'
import {preferences} from '@/platform/preferences'
import {logStep} from '../fuelEvents'
import type {PumpVisit} from '../pump/PumpVisit'
import {onboardingSeen} from '../pump/startFuelFromPumpCode'

/** Explains refunds before the first refuelling at a pump that refunds unused money. */
export function SelfServiceOnboardingScreen({route}: {route: {params: {visit: PumpVisit}}}) {
  const dismiss = () => {
    void preferences.write(onboardingSeen, 'false')
    logStep('selfService', 'product')
    replaceRoute('/combustible/producto', route.params)
  }
  return (
    <PicturePage
      stays
      picture="onboarding_autoservicio.svg"
      title="¡Carga lo que quieras!"
      text="Si cargas menos de lo que pagaste te devolveremos la diferencia"
      action={<CloseControl onPress={dismiss} />}
      bottom={<OrvelButton label="Entendido" wide onPressed={dismiss} />}
    >
      <View style={styles.points}>
        <Point lead="Crédito o Orvel Pay: " text="Reversamos automáticamente a tu tarjeta" />
        <Point lead="Otras tarjetas: " text="Tendrás que cobrar tu vuelto en la estación donde cargaste" />
      </View>
    </PicturePage>
  )
}

const Point = ({lead, text}: {lead: string; text: string}) => (
  <View style={styles.point}>
    <View style={styles.mark} />
    <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
      <Text style={boldTextStyle(kitNavyText)}>{lead}</Text>
      {text}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  points: {alignSelf: 'stretch', marginTop: 24, rowGap: 12},
  point: {flexDirection: 'row', columnGap: 12},
  mark: {width: 8, height: 8, marginTop: 6, borderRadius: 4, backgroundColor: kitBlue},
  text: {flex: 1},
})
