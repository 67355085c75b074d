/*
 * Asks for a destination and hands the result to the caller's `choose`. The sheet lists suggested
 * and offered destinations; its search field doesn't filter in place but answers with 'search',
 * which leads to a separate page. Both ways end in the same callback, and leaving without a choice
 * doesn't call it. The rows come from `remittances()`, and `destinationKey` serves as their
 * identity throughout.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {SearchPlaceholder} from '@/design/fields/SearchField'
import {Badge} from '@/design/notices/Badge'
import {kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {ChoiceRow, Flag, SectionTitle, type ChoiceRowProps} from '../parts'
import {destinationKey, type DestinationOption} from '../remittanceRecords'
import {tagRemittanceButton} from '../remittancesEvents'
import {remittances} from '../RemittancesStore'
import {SearchPage} from '../SearchPage'

type Choose = (option: DestinationOption) => void

/** Lets the user choose a destination, from a list or by name. */
export async function openDestinationPicker(chosen: DestinationOption | undefined, choose: Choose): Promise<void> {
  tagRemittanceButton('remTrx_boton_verModalidades')
  // One question with two sorts of answer: a destination record, or the word 'search' from the
  // placeholder. `scrolls={false}` leaves scrolling to the list inside, so the search field stays
  // in view above it.
  const choice = await ask<DestinationOption | 'search'>(
    answer => (
      <Sheet onClose={answer} scrolls={false} above={80} style={styles.sheet}>
        <SheetHeader title="Selecciona un país de destino" />
        <DestinationList chosen={chosen} onChoose={answer} onSearch={() => answer('search')} />
      </Sheet>
    ),
    'sheet',
  ).answered
  // Has to come before the next check, because 'search' is truthy too and would otherwise reach
  // `choose` as if it were a destination.
  if (choice === 'search') return searchDestination(choose)
  if (choice) choose(choice)
}

/**
 * Also usable without the sheet. It tags no event and doesn't mark the current destination, as it
 * isn't told which one that is.
 */
export async function searchDestination(choose: Choose): Promise<void> {
  const option = await ask<DestinationOption>(
    answer => (
      <SearchPage
        title="Busca un país"
        hint="Buscar país"
        items={remittances().offeredOptions}
        nameOf={({label_pais}) => label_pais}
        row={option => <DestinationRow key={destinationKey(option)} option={option} onPress={() => answer(option)} />}
      />
    ),
    'page',
  ).answered
  // No answer leaves the present destination untouched.
  if (option) choose(option)
}

type DestinationListProps = {chosen?: DestinationOption; onChoose: Choose; onSearch: () => unknown}

/** The list of all destinations contains the suggested ones, too. */
export const DestinationList = observer(function DestinationList({chosen, onChoose, onSearch}: DestinationListProps) {
  // Read inside the observer, so the list redraws when the store's options change.
  const {offeredOptions, suggestedOptions} = remittances()
  // Compares keys instead of objects, so a destination is still marked when its record was loaded
  // anew. One that is both suggested and offered is marked in both groups, and without `chosen`
  // none is.
  const isChosen = (option: DestinationOption) => !!chosen && destinationKey(option) === destinationKey(chosen)
  // The same key can occur in both groups without a clash, since React compares keys among
  // siblings and each group has its own array.
  const row = (option: DestinationOption) => (
    <DestinationRow
      key={destinationKey(option)}
      option={option}
      isSelected={isChosen(option)}
      onPress={() => onChoose(option)}
    />
  )
  return (
    <View style={styles.list}>
      <SearchPlaceholder text="Buscar país" onPress={onSearch} />
      <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
        {suggestedOptions.length > 0 && <Group title="Países sugeridos">{suggestedOptions.map(row)}</Group>}
        <Group title="Todos los países">{offeredOptions.map(row)}</Group>
      </ScrollView>
    </View>
  )
})

/**
 * The title serves twice, as the visible heading and as the label of the choice group.
 */
const Group = ({title, children}: {title: string; children: ReactNode}) => (
  <View style={styles.group}>
    <SectionTitle text={title} size={14} />
    <ChoiceGroup label={title} style={styles.group}>
      {children}
    </ChoiceGroup>
  </View>
)

/**
 * The row builds its own children from the option, so callers can't pass any; the other props of
 * `ChoiceRow` remain open to them.
 */
type DestinationRowProps = Omit<ChoiceRowProps, 'children'> & {option: DestinationOption}

function DestinationRow({option, ...choice}: DestinationRowProps) {
  // The way of delivery gets a badge only for 'cashPickup'. Other ways show no label, so two of
  // them for one country and currency look alike apart from the flag.
  const {logo, moneda_destino, label_pais, label_modalidad, modalidad_destino} = option
  return (
    <ChoiceRow {...choice}>
      <Flag url={logo} size={24} />
      <Text style={[mediumTextStyle(kitNavyText), styles.currency]}>{moneda_destino}</Text>
      <Text style={[bodyTextStyle14(kitNavyText), styles.country]}>{label_pais}</Text>
      {modalidad_destino === 'cashPickup' && <Badge text={label_modalidad} color="#67C323" />}
    </ChoiceRow>
  )
}

/**
 * `flex: 1` on both the outer view and the scroll view bounds the list's height, which it needs in
 * order to scroll. The minimum width of the currency lines up the country names.
 */
const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 24, rowGap: 16},
  list: {flex: 1, rowGap: 12},
  rows: {paddingVertical: 8, rowGap: 20},
  group: {rowGap: 4},
  currency: {minWidth: 36, textAlign: 'center'},
  country: {flex: 1},
})
