import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {Retry} from '@/design/notices/Retry'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {accentTextStyle} from '@/design/text'
import {PageScroll} from '@/design/lists/PageScroll'
import {AmplitudService} from '@/platform/analytics'
import {remittances} from '../RemittancesStore'
import {continueFromSimulatorTab} from './continueFromSimulatorTab'
import {openDestinationPicker} from './destinationPicker'
import {sendMoney} from './SendMoneyState'
import {SimulateButton, SimulatorSections} from './SimulatorSections'

/** Points. On lower screens the link to the needed data scrolls with the page. */
const highScreen = 755

export const SimulatorTab = observer(function SimulatorTab() {
  const {selectedOption: option} = remittances()
  const isHigh = useScreenSize().height >= highScreen
  if (!option) return <Retry title="Por ahora no hay destinos disponibles" />
  return (
    <PageScroll contentContainerStyle={styles.sections}>
      <SimulatorSections option={option} onChoose={() => openDestinationPicker(sendMoney().selectDestination)} />
      {!isHigh && <RecipientDataLink />}
    </PageScroll>
  )
})

export const SimulatorTabBottom = observer(function SimulatorTabBottom() {
  const isHigh = useScreenSize().height >= highScreen
  return (
    <View style={styles.bottom}>
      {isHigh && <RecipientDataLink />}
      <SimulateButton onContinue={continueFromSimulatorTab} />
    </View>
  )
})

const RecipientDataLink = observer(function RecipientDataLink() {
  const summary = remittances().selectedOption?.resumen_formulario
  if (!summary?.activo) return null
  const open = () => {
    openRoute('/remesas/datos-necesarios')
    AmplitudService.logEvent('informacionDatosDestinatarioRemesas')
  }
  return (
    <Tap onPress={open} style={styles.link}>
      <Text style={accentTextStyle()}>{summary.texto_boton}</Text>
    </Tap>
  )
})

const styles = StyleSheet.create({
  sections: {rowGap: 16, paddingHorizontal: 24, paddingVertical: 16},
  bottom: {rowGap: 12},
  link: {alignSelf: 'center', paddingVertical: 4},
})
