import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitCardBorder, kitGreyText, kitWhite} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'
import {withThousandsDots} from '../../../values/thousands'
import {parseAmountText} from '../amounts'
import {SectionTitle} from '../parts'
import type {DestinationOption} from '../remittanceRecords'
import {CurrencyChip} from './AmountField'
import {sendMoney} from './SendMoneyState'

type FixedAmountPickerProps = {option: DestinationOption; onChoose?: () => unknown}

/** For destinations that pay out a few amounts only: a tap on one asks for its price. */
export const FixedAmountPicker = observer(function FixedAmountPicker({option, onChoose}: FixedAmountPickerProps) {
  const {received, selectFixedAmount} = sendMoney()
  const chosen = parseAmountText(received)
  return (
    <View style={styles.section}>
      <View style={styles.destination}>
        <SectionTitle text="Envías a" />
        <CurrencyChip option={option} onPress={onChoose} />
      </View>
      <SectionTitle text="Tu destinatario recibe" />
      <View role="radiogroup" aria-label="Tu destinatario recibe" style={styles.chips}>
        {option.montos_fijos.map(amount => {
          const isOn = amount === chosen
          return (
            <Tap
              key={amount}
              role="radio"
              checked={isOn}
              onPress={() => selectFixedAmount(amount)}
              reach={2}
              style={[styles.chip, isOn && styles.on]}
            >
              {isOn && <Picture name="check_circle" width={20} height={20} color={kitBlue} />}
              <Text style={buildTextStyle({color: isOn ? kitBlue : kitGreyText, size: 14, weight: 500})}>
                ${withThousandsDots(amount)} USD
              </Text>
            </Tap>
          )
        })}
      </View>
    </View>
  )
})

const styles = StyleSheet.create({
  section: {rowGap: 12},
  destination: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  on: {borderColor: kitBlue},
})
