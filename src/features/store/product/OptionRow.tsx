/*
 * Draws one option as a row that can be tapped, with its name, its surcharge if above zero and a
 * checkbox picture. The row keeps no state: it reads the choice from the list through `isChosen`
 * and leaves changing it to the caller's `onPress`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {kitDisabledText, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {pesos} from '@/values/thousands'
import type {StoreModifierList, StoreProduct} from '../catalogue/products'
import {isChosen, isSingleChoice} from './options'

type OptionRowProps = {
  option: StoreProduct
  list: StoreModifierList
  /** Without `onPress` the option is disabled, and not shown as chosen. */
  onPress?: () => unknown
}

export const OptionRow = observer(function OptionRow({option, list, onPress}: OptionRowProps) {
  const {nombre, precio, listaModificadoresObject: lists} = option
  const isOn = !!onPress && isChosen(option, list)
  // The circle stands for a single choice, a disabled row, or a chosen option that has lists
  // itself. In a list that permits 0 to 3, such an option shows an empty square first and a
  // checked circle once chosen.
  const isRound = isSingleChoice(list) || !onPress || (isOn && lists.length > 0)
  return (
    <Tap
      role={isSingleChoice(list) ? 'radio' : 'checkbox'}
      checked={isOn}
      onPress={onPress}
      reach={0}
      style={styles.row}
    >
      <Text numberOfLines={4} style={[bodyTextStyle14(onPress ? kitNavyText : kitDisabledText), styles.name]}>
        {nombre}
      </Text>
      {precio > 0 && <Text style={bodyTextStyle14(kitGreyText)}>{`+${pesos(precio)}`}</Text>}
      <Picture
        name={`lib/assets/${isRound ? 'circle' : 'rect'}_checkbox_${isOn ? 'checked' : 'empty'}.png`}
        width={24}
        height={24}
      />
    </Tap>
  )
})

const styles = StyleSheet.create({
  row: {minHeight: 48, flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingVertical: 10},
  name: {flex: 1},
})
