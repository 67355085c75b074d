/*
 * Builds the simulator tab in two parts, a scrolling page and a bottom area with the main button,
 * which share the same `SendMoneyState`. The link to the data needed from the recipient belongs to
 * one of them, depending on the screen's height. Choosing a destination goes through the picker
 * and back into the state by `selectDestination`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {Retry} from '@/design/notices/Retry'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {accentTextStyle} from '@/design/text'
import {PageScroll} from '@/design/lists/PageScroll'
import {AmplitudService} from '@/platform/analytics'
import {continueFromSimulatorTab} from './continueFromSimulatorTab'
import {openDestinationPicker} from './destinationPicker'
import type {SendMoneyState} from './SendMoneyState'
import {SimulateButton, SimulatorSections} from './SimulatorSections'

/** Points. On lower screens the link to the needed data scrolls with the page. */
const highScreen = 755

type MoneyProps = {money: SendMoneyState}

export const SimulatorTab = observer(function SimulatorTab({money}: MoneyProps) {
  const {option, selectDestination} = money
  // Must use the same comparison as `SimulatorTabBottom`, or the link would appear twice or not at
  // all. A height of 755 counts as high, 754 doesn't. The hook has to run before the early return
  // below, since React needs the same hooks on each render.
  const isHigh = useScreenSize().height >= highScreen
  // From here on there is an option, which the sections require.
  if (!option) return <Retry title="Por ahora no hay destinos disponibles" />
  return (
    <PageScroll contentContainerStyle={styles.sections}>
      <SimulatorSections
        money={money}
        option={option}
        onChoose={() => openDestinationPicker(option, selectDestination)}
      />
      {!isHigh && <RecipientDataLink money={money} />}
    </PageScroll>
  )
})

export const SimulatorTabBottom = observer(function SimulatorTabBottom({money}: MoneyProps) {
  // The counterpart of the check in `SimulatorTab`: here the link shows on high screens, there on
  // lower ones.
  const isHigh = useScreenSize().height >= highScreen
  return (
    <View style={styles.bottom}>
      {isHigh && <RecipientDataLink money={money} />}
      <SimulateButton money={money} onContinue={() => continueFromSimulatorTab(money)} />
    </View>
  )
})

/**
 * Reads `option` from the state inside the observer, so the link follows a change of destination.
 */
const RecipientDataLink = observer(function RecipientDataLink({money: {option}}: MoneyProps) {
  const summary = option?.resumen_formulario
  // The link needs both a destination and a form summary that is marked active.
  if (!option || !summary?.activo) return null
  const open = () => {
    // The page gets the option as it was at the last render.
    openRoute('/remesas/datos-necesarios', {option})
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
