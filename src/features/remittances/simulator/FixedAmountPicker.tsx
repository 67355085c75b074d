import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {pesos} from '@/values/thousands'
import {parseAmountText} from '../amounts'
import {SectionTitle} from '../parts'
import type {DestinationOption} from '../remittanceRecords'
import {CurrencyChip} from './AmountField'
import type {SendMoneyState} from './SendMoneyState'

type FixedAmountPickerProps = {money: SendMoneyState; option: DestinationOption; onChoose?: () => unknown}

/** The amounts to choose from, for destinations that only accept these. A tap on an amount requests its price. */
export const FixedAmountPicker = observer(function FixedAmountPicker({
  money,
  option,
  onChoose,
}: FixedAmountPickerProps) {
  const {received, selectFixedAmount, quote} = money
  const chosen = parseAmountText(received)
  return (
    <View style={styles.section}>
      <View style={styles.destination}>
        <SectionTitle text="Envías a" />
        <CurrencyChip option={option} isLoading={quote.kind === 'loading'} onPress={onChoose} />
      </View>
      <SectionTitle text="Tu destinatario recibe" />
      <ChoiceGroup label="Tu destinatario recibe" style={styles.chips}>
        {option.montos_fijos.map(amount => (
          <ChoiceChip
            key={amount}
            label={`${pesos(amount)} USD`}
            isOn={amount === chosen}
            onPress={() => selectFixedAmount(amount)}
          />
        ))}
      </ChoiceGroup>
    </View>
  )
})

const styles = StyleSheet.create({
  section: {rowGap: 12},
  destination: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
})
