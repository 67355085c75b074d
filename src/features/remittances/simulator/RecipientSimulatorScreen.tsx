import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {paleGround} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {useFlow} from '@/session/useFlow'
import {SectionTitle} from '../parts'
import {continueToCheckout} from '../payment/continueToCheckout'
import {RecipientTile} from '../recipients/RecipientTile'
import type {Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {sendMoney} from './SendMoneyState'
import {SimulateButton, SimulatorSections} from './SimulatorSections'

type Props = {route: {params: {recipient: Recipient}}}

/** The simulator for a recipient who is chosen already. The destination can't be changed. */
export const RecipientSimulatorScreen = observer(function RecipientSimulatorScreen({route: {params}}: Props) {
  const recipient = remittances().latestOf(params.recipient)
  const money = useFlow(sendMoney)
  const {option} = money
  return (
    <Screen
      title="Transferencias al extranjero"
      bottom={option && <SimulateButton money={money} onContinue={() => continueToCheckout(recipient, money)} />}
      contentStyle={styles.sections}
    >
      <View style={styles.recipient}>
        <SectionTitle text="Destinatario" size={14} />
        <View style={styles.card}>
          <RecipientTile recipient={recipient} />
        </View>
      </View>
      {option && <SimulatorSections money={money} option={option} />}
    </Screen>
  )
})

const styles = StyleSheet.create({
  sections: {rowGap: 16},
  recipient: {rowGap: 8},
  card: {padding: 8, borderRadius: 16, backgroundColor: paleGround},
})
