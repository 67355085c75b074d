import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {paleGround} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {SectionTitle} from '../parts'
import {continueToCheckout} from '../payment/continueToCheckout'
import {RecipientTile} from '../recipients/RecipientTile'
import {remittances} from '../RemittancesStore'
import {SimulateButton, SimulatorSections} from './SimulatorSections'

/** The simulator for a recipient who is chosen already. The destination can't be changed. */
export const RecipientSimulatorScreen = observer(function RecipientSimulatorScreen() {
  const {selectedOption: option, selectedRecipient: recipient} = remittances()
  return (
    <Screen
      title="Transferencias al extranjero"
      bottom={option && <SimulateButton onContinue={() => recipient && continueToCheckout(recipient)} />}
      contentStyle={styles.sections}
    >
      {recipient && (
        <View style={styles.recipient}>
          <SectionTitle text="Destinatario" size={14} />
          <View style={styles.card}>
            <RecipientTile recipient={recipient} />
          </View>
        </View>
      )}
      {option && <SimulatorSections option={option} />}
    </Screen>
  )
})

const styles = StyleSheet.create({
  sections: {rowGap: 16},
  recipient: {rowGap: 8},
  card: {padding: 8, borderRadius: 16, backgroundColor: paleGround},
})
