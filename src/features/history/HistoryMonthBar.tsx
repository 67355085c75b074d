/*
 * Shows the month that the transaction history is set to, and lets the user choose another on a
 * wheel. The month belongs to the history controller: this bar reads it as an observer and changes
 * it only through the controller's `chooseMonth`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitGreyText, kitNavy, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {capitaliseWords} from '@/values/words'
import {loyaltyName} from './events'
import {transactionHistory} from './TransactionHistoryController'

export const HistoryMonthBar = observer(function HistoryMonthBar() {
  const {name, year} = transactionHistory().month
  return (
    <Tap onPress={chooseMonth} style={styles.bar}>
      <Text style={[bodyTextStyle14(kitGreyText), styles.label]}>Estás viendo el mes:</Text>
      <Text style={mediumTextStyle(kitNavy)}>{`${capitaliseWords(name)} ${year}`}</Text>
      <View style={styles.arrow}>
        <Picture name="lib/assets/double_arrow.png" width={18} height={18} color={kitNavy} />
      </View>
    </Tap>
  )
})

async function chooseMonth() {
  const history = transactionHistory()
  // Read once, so that the picked index is applied to the same list that the wheel showed.
  const {months} = history
  // Not awaited yet, so the event below is sent when the wheel opens, whether or not a month is
  // picked. If the current month isn't in the list, `indexOf` gives -1 and the wheel starts at 0.
  const picked = showWheelPicker({
    label: 'Mes',
    data: months.map(({name, year}) => ({value: `${name}  ${year}`})),
    selecteds: [Math.max(0, months.indexOf(history.month))],
    itemExtent: 50,
    height: 200,
  })
  firebaseGenericTag('historial_filtro_mes', {tipo_fidelidad: loyaltyName(), id_equipo: getDeviceId()})
  // Without a pick the index is -1, which yields undefined and leaves the month unchanged. `??`
  // keeps a picked index of 0.
  const month = months[(await picked)?.[0] ?? -1]
  if (month) history.chooseMonth(month)
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    marginBottom: 8,
    paddingHorizontal: 16,
    minHeight: 44,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 22,
    backgroundColor: kitWhite,
  },
  label: {flex: 1},
  arrow: {marginLeft: 8},
})
