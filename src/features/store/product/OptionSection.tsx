/*
 * Draws a list of options as a section that folds, and passes taps on to the cart line. A tap
 * changes the choice through `line.toggle`; then either a timer folds the section, or, for an
 * option with lists of its own, a card appears below the row and may open a second sheet at once.
 * The choice itself is in the list, so this component holds only the open state and the timer.
 * Whenever content below shifts, `onMove` tells the parent.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12} from '@/design/text'
import {pesos} from '@/values/thousands'
import type {CartLine} from '../cart/CartLine'
import type {StoreModifierList, StoreProduct} from '../catalogue/products'
import {storeModule} from '../StoreModule'
import {ChoiceSection} from './ChoiceSection'
import {NestedOptionsSheet} from './NestedOptionsSheet'
import {OptionRow} from './OptionRow'
import {
  chosenOptions,
  isChosen,
  isSectionCompleted,
  isSectionInitiallyExpanded,
  needsNestedChoice,
  nestedRow,
  selectionRuleText,
} from './options'

type OptionSectionProps = {
  line: CartLine
  list: StoreModifierList
  /** Called when options or sections below a choice move. */
  onMove: () => void
}

/** The user sees the choice for this long before the section closes. */
const foldingMs = 300

/** One list of options. The section closes by itself after a choice. */
export const OptionSection = observer(function OptionSection({line, list, onMove}: OptionSectionProps) {
  // The rule is evaluated once, on mounting. Later choices don't reopen the section; after that
  // only the timer and a tap on the header change the state.
  const [isOpen, setIsOpen] = useState(() => isSectionInitiallyExpanded(list))
  // A ref keeps the timer across renders, so that the next tap can cancel it, and setting it
  // doesn't cause a render.
  const folding = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Without this, a sheet closed within the 300 ms would still run `fold` for a section that is
  // gone.
  useEffect(() => () => clearTimeout(folding.current), [])
  const isDone = isSectionCompleted(list)

  const editNested = (option: StoreProduct) => {
    ask(answer => <NestedOptionsSheet line={line} option={option} onClose={answer} />, 'sheet')
  }
  const fold = () => {
    setIsOpen(false)
    onMove()
  }
  // Each tap restarts the countdown: with taps at 0 and 200 ms the section folds at 500 ms, so
  // several options can be chosen in a row. Deselecting an option without lists starts it too.
  const choose = (option: StoreProduct) => {
    // The toggle has to come first, because `isChosen` and `needsNestedChoice` below judge the
    // choice as it is after the tap.
    line.toggle(option, list)
    clearTimeout(folding.current)
    if (!option.listaModificadoresObject.length) {
      folding.current = setTimeout(fold, foldingMs)
      return
    }
    // The card with its options appears or disappears.
    onMove()
    // The tap may just have deselected the option, and then no sheet opens. With a first nested
    // list that needs 1 and has 0 chosen the sheet opens; with one that needs 0 and has 0 it stays
    // closed, and the card is the way in.
    if (isChosen(option, list) && needsNestedChoice(option)) editNested(option)
  }
  return (
    <ChoiceSection
      title={list.nombre}
      text={selectionRuleText(list)}
      isDone={isDone}
      isRequired={list.minPermitted > 0}
      isOpen={isOpen}
      onToggle={() => setIsOpen(!isOpen)}
    >
      {list.modificadoresObject.map(option => (
        <View key={option.codigoInterno}>
          <OptionRow
            option={option}
            list={list}
            onPress={storeModule().isReadOnly ? undefined : () => choose(option)}
          />
          {isChosen(option, list) && option.listaModificadoresObject.length > 0 && (
            <NestedCard option={option} onPress={() => editNested(option)} />
          )}
        </View>
      ))}
    </ChoiceSection>
  )
})

/** The choice for an option that has options itself. */
const NestedCard = observer(function NestedCard({option, onPress}: {option: StoreProduct; onPress: () => unknown}) {
  // For one nested list that needs exactly 1 and has none chosen, this gives "Requiere selección"
  // and " (obligatorio)". Once the option is chosen the suffix is empty.
  const {title, suffix} = nestedRow(option)
  return (
    <Tap onPress={onPress} reach={0} style={styles.card}>
      <View style={styles.nested}>
        <Text style={[bodyTextStyle14(kitNavyText), styles.grows]}>
          {title}
          <Text style={bodyTextStyle14(kitGreyText)}>{suffix}</Text>
        </Text>
        <Picture name="blue_chevron_right.svg" width={20} height={20} />
      </View>
      {/* Two lists may offer the same option. */}
      {chosenOptions(option).map(({nombre, precio}, index) => (
        <View key={index} style={styles.choice}>
          <Text style={[captionTextStyle12(kitGreyText), styles.grows]}>{nombre}</Text>
          {precio !== 0 && <Text style={captionTextStyle12(kitGreyText)}>{`+${pesos(precio)}`}</Text>}
        </View>
      ))}
    </Tap>
  )
})

const styles = StyleSheet.create({
  grows: {flex: 1},
  card: {marginBottom: 12, borderRadius: 12, backgroundColor: kitBannerBlue},
  nested: {flexDirection: 'row', alignItems: 'center', columnGap: 8, padding: 14},
  choice: {
    flexDirection: 'row',
    columnGap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderColor: kitCardBorder,
  },
})
