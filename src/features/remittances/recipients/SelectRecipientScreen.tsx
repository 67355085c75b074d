import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {PageScroll} from '@/design/lists/PageScroll'
import {useGrowingList} from '@/design/lists/useGrowingList'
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
  const {drawn, follow} = useGrowingList()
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
    <Screen title="Selecciona un destinatario" scrolls={false} margin={0}>
      <PageScroll onScroll={event => follow(event, recipients.length)} contentContainerStyle={styles.page}>
        <AddRecipientRow onPress={add} />
        <View style={styles.label}>
          <SectionTitle text="Contactos frecuentes" size={12} />
        </View>
        {!!selectedOption && !recipients.every(isThere) && (
          <Text style={[bodyTextStyle14(kitGreyText), styles.label]}>
            {`Para este envío puedes elegir a quienes reciben ${selectedOption.moneda_destino} en ${selectedOption.label_pais}.`}
          </Text>
        )}
        {recipients.slice(0, drawn).map(recipient => (
          <RecipientTile
            key={recipient.destinatario_id}
            recipient={recipient}
            isFaded={!isThere(recipient)}
            onPress={isThere(recipient) ? () => choose(recipient) : undefined}
          />
        ))}
      </PageScroll>
    </Screen>
  )
})

const styles = StyleSheet.create({
  page: {rowGap: 4, paddingTop: 8, paddingHorizontal: 12, paddingBottom: 24},
  label: {marginTop: 12, paddingHorizontal: 12},
})
