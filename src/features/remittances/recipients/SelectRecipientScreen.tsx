import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {Screen} from '../../../design/Screen'
import {AmplitudService} from '../../../platform/analytics'
import {SectionTitle} from '../parts'
import {continueToCheckout} from '../payment/continueToCheckout'
import {destinationKey, type Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {AddRecipientRow} from './AddRecipientRow'
import {logAddRecipient, openAddRecipient} from './openAddRecipient'
import {RecipientTile} from './RecipientTile'

/** Who gets what has just been simulated: only those who live there can be chosen. */
export const SelectRecipientScreen = observer(function SelectRecipientScreen() {
  const {recipients, selectedOption} = remittances()
  const add = () => {
    openAddRecipient({withDestination: false})
    void logAddRecipient('Flujo Remesa')
  }
  const choose = (recipient: Recipient) => {
    void AmplitudService.logEvent('seleccionDestinatarioRemesas')
    return continueToCheckout(recipient)
  }
  return (
    <Screen title="Selecciona un destinatario" margin={12} contentStyle={styles.page}>
      <AddRecipientRow onPress={add} />
      <View style={styles.label}>
        <SectionTitle text="Contactos frecuentes" size={12} />
      </View>
      {recipients.map(recipient => {
        const isThere = !!selectedOption && destinationKey(recipient) === destinationKey(selectedOption)
        return (
          <RecipientTile
            key={recipient.destinatario_id}
            recipient={recipient}
            isFaded={!isThere}
            onPress={isThere ? () => choose(recipient) : undefined}
          />
        )
      })}
    </Screen>
  )
})

const styles = StyleSheet.create({page: {rowGap: 4}, label: {marginTop: 12, paddingHorizontal: 12}})
