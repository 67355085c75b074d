import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {PageScroll} from '@/design/lists/PageScroll'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {useFlow} from '@/session/useFlow'
import {SectionTitle} from '../parts'
import {continueToCheckout} from '../payment/continueToCheckout'
import {destinationKey, type Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'
import {AddRecipientRow} from './AddRecipientRow'
import {logAddRecipient, openAddRecipient} from './openAddRecipient'
import {RecipientTile} from './RecipientTile'

/** Asks who receives the money. Only recipients in the price's destination can be chosen. */
export const SelectRecipientScreen = observer(function SelectRecipientScreen() {
  const {recipients} = remittances()
  const money = useFlow(sendMoney)
  const {option} = money
  const {drawn, follow} = useGrowingList()
  const add = () => {
    openAddRecipient({withDestination: false})
    logAddRecipient('Flujo Remesa')
  }
  const choose = (recipient: Recipient) => {
    AmplitudService.logEvent('seleccionDestinatarioRemesas')
    return continueToCheckout(recipient, money)
  }
  const isThere = (recipient: Recipient) => !!option && destinationKey(recipient) === destinationKey(option)
  return (
    <Screen title="Selecciona un destinatario" scrolls={false} margin={0}>
      <PageScroll onScroll={event => follow(event, recipients.length)} contentContainerStyle={styles.page}>
        <AddRecipientRow onPress={add} />
        <View style={styles.label}>
          <SectionTitle text="Contactos frecuentes" size={12} />
        </View>
        {!!option && !recipients.every(isThere) && (
          <Text style={[bodyTextStyle14(kitGreyText), styles.label]}>
            {`Para este envío puedes elegir a quienes reciben ${option.moneda_destino} en ${option.label_pais}.`}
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
