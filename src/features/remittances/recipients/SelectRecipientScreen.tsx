import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {SectionTitle} from '../parts'
import {continueToCheckout} from '../payment/continueToCheckout'
import {destinationKey, type Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {AddRecipientRow} from './AddRecipientRow'
import {logAddRecipient, openAddRecipient} from './openAddRecipient'
import {RecipientTile} from './RecipientTile'

/** Asks who receives the money. Only recipients in the price's destination can be chosen. */
export const SelectRecipientScreen = observer(function SelectRecipientScreen() {
  const {recipients, selectedOption} = remittances()
  const add = () => {
    openAddRecipient({withDestination: false})
    logAddRecipient('Flujo Remesa')
  }
  const choose = (recipient: Recipient) => {
    AmplitudService.logEvent('seleccionDestinatarioRemesas')
    return continueToCheckout(recipient)
  }
  const isThere = (recipient: Recipient) =>
    !!selectedOption && destinationKey(recipient) === destinationKey(selectedOption)
  return (
    <Screen title="Selecciona un destinatario" margin={12} contentStyle={styles.page}>
      <AddRecipientRow onPress={add} />
      <View style={styles.label}>
        <SectionTitle text="Contactos frecuentes" size={12} />
      </View>
      {!!selectedOption && !recipients.every(isThere) && (
        <Text style={[bodyTextStyle14(kitGreyText), styles.label]}>
          {`Para este envío puedes elegir a quienes reciben ${selectedOption.moneda_destino} en ${selectedOption.label_pais}.`}
        </Text>
      )}
      {recipients.map(recipient => (
        <RecipientTile
          key={recipient.destinatario_id}
          recipient={recipient}
          isFaded={!isThere(recipient)}
          onPress={isThere(recipient) ? () => choose(recipient) : undefined}
        />
      ))}
    </Screen>
  )
})

const styles = StyleSheet.create({page: {rowGap: 4}, label: {marginTop: 12, paddingHorizontal: 12}})
