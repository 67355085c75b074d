import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '../../../design/Badge'
import {openRoute} from '../../../design/navigation'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitStepBlue, withOpacity} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'
import {pesos} from '../../../values/thousands'
import {transitCards} from '../TransitCardStore'
import {logZezView, tagZez} from '../zezEvents'
import {manageAutoTopUp} from './manageAutoTopUp'

function activate() {
  tagZez('Home_Activar_ALT')
  tagZez('Onboarding_ALT')
  logZezView('automaticIntro')
  openRoute('/zez/carga-automatica')
}

/** Whether the chosen card fills itself by night. */
export const AutoTopUpCard = observer(function AutoTopUpCard() {
  const card = transitCards().selectedCard
  if (!card) return null
  if (card.isALT) {
    return (
      <Tap onPress={() => manageAutoTopUp(card)} reach={0} style={styles.card}>
        <Texts badge="Activa" color="#15CC96" text={`Tu zez! se mantiene con ${pesos(card.montoALT)}`} />
        <Picture name="lib/assets/arrow_right.png" width={20} height={20} />
      </Tap>
    )
  }
  return (
    <View style={styles.card}>
      <Texts badge="Sin tótem" color={kitStepBlue} text="¡Tu zez! todos los días cargada!" />
      <Tap onPress={activate} style={styles.button}>
        <Text style={buildTextStyle({color: kitBlue, size: 14, weight: 500})}>Activar</Text>
      </Tap>
    </View>
  )
})

const Texts = ({badge, color, text}: {badge: string; color: string; text: string}) => (
  <View style={styles.texts}>
    <View style={styles.line}>
      <Text style={buildTextStyle({color: kitNavyText, size: 14, weight: 500})}>Carga zez! automática</Text>
      <Badge text={badge} color={color} />
    </View>
    <Text style={buildTextStyle({color: kitGreyText, size: 12})}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
  },
  texts: {flex: 1, rowGap: 6},
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8},
  button: {
    minWidth: 72,
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 20,
    backgroundColor: withOpacity(kitBlue, 0.05),
  },
})
