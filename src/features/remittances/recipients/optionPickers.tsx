import {ScrollView, StyleSheet, Text} from 'react-native'
import {SearchPlaceholder} from '@/design/fields/SearchField'
import {kitBlue, kitNavyText, kitWhite} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {appTextStyle, mediumTextStyle} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {rendered} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'
import {ChoiceRow, type ChoiceRowProps} from '../parts'
import type {AllowedValue} from '../remittanceRecords'
import {SearchPage} from '../SearchPage'
import {fieldKeys, type RecipientField} from './RecipientForm'

/** Lets the user choose one of a field's options. */
export async function openOptionPicker(field: RecipientField): Promise<void> {
  const value = field.spec.key === fieldKeys.bank ? await pickBank(field) : await turnToValue(field)
  if (value) field.pick(value)
  field.check()
}

async function turnToValue({allowed, spec, code}: RecipientField): Promise<AllowedValue | undefined> {
  const rows = await showWheelPicker({
    label: rendered(spec.label),
    data: allowed,
    selecteds: [allowed.findIndex(({key}) => key === code)],
    height: 240,
    itemExtent: 35,
    cancelText: '',
    confirmTextStyle: appTextStyle(kitBlue, 500, 16),
    backgroundColour: kitWhite,
  })
  return allowed[rows?.[0] ?? -1]
}

/** A searchable list, because there are many banks. */
async function pickBank({allowed, code}: RecipientField): Promise<AllowedValue | undefined> {
  const banks = withoutRepetitions(allowed, rowKey)
  const choice = await ask<AllowedValue | 'search'>(
    answer => (
      <Sheet onClose={answer} scrolls={false} above={160} style={styles.sheet}>
        <SheetHeader title="Selecciona un banco" />
        <SearchPlaceholder text="Buscar banco" onPress={() => answer('search')} />
        <ScrollView>
          {banks.map(bank => (
            <BankRow key={rowKey(bank)} bank={bank} isSelected={bank.key === code} onPress={() => answer(bank)} />
          ))}
        </ScrollView>
      </Sheet>
    ),
    'sheet',
  ).answered
  return choice === 'search' ? searchBank(banks) : choice
}

const searchBank = (banks: AllowedValue[]) =>
  ask<AllowedValue>(
    answer => (
      <SearchPage
        title="Busca un banco"
        hint="Buscar banco"
        items={banks}
        nameOf={({value}) => value}
        row={bank => <BankRow key={rowKey(bank)} bank={bank} onPress={() => answer(bank)} />}
      />
    ),
    'page',
  ).answered

/** A bank and its digital brand may have the same code. */
const rowKey = ({key, value}: AllowedValue) => `${key} ${value}`

const BankRow = ({bank, ...choice}: Omit<ChoiceRowProps, 'children'> & {bank: AllowedValue}) => (
  <ChoiceRow {...choice}>
    <Text style={[mediumTextStyle(kitNavyText), styles.name]}>{bank.value}</Text>
  </ChoiceRow>
)

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 24, rowGap: 16},
  name: {flex: 1},
})
