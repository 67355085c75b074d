/*
 * Shows the row of chips above the station list, and the sheets in which a fuel or a sort order is
 * chosen. `map.kind` decides what appears: nothing for food, an empty row while the world is
 * unknown, and otherwise a quick filter, the sort order and the advanced filter. The choices live
 * in the controllers of `map`; a sheet hands a tap to its controller, and the observing chips
 * follow.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ask} from '@/design/questions'
import {pause} from '@/values/pause'
import {FilterChip, FilterSheetFrame, OptionRow} from '../filters/controls'
import {openConnectorTypeSheet, openEvAdvancedFilterSheet} from '../filters/EvAdvancedFilterSheet'
import {openFuelAdvancedFilterSheet} from '../filters/FuelAdvancedFilterSheet'
import type {FuelTypesSelectorController, SortSelectorController} from '../filters/QuickChoices'
import type {StationsMap} from './StationsMap'

/** Buttons for the world's quick filter, the sort order and the advanced filter. */
export const ListHeader = observer(function ListHeader({map}: {map: StationsMap}) {
  const {kind, fuelTypes, fuelFilter, evFilter, sorts} = map
  if (kind === 'food') return null
  // Reserves the height, so that the list does not move when the buttons appear.
  if (!kind) return <View style={[styles.row, styles.room]} />
  // From here on `kind` is either 'gasStation' or 'electromobility', so `sorts[kind]` is never
  // read for food.
  const isFuel = kind === 'gasStation'
  // Enough for the highlight and the count of the last chip. Its `onPress` still has to branch,
  // because each sheet takes its own controller.
  const filter = isFuel ? fuelFilter : evFilter
  return (
    <View style={styles.row}>
      {isFuel ? (
        <FilterChip
          label={fuelTypes.chosen.name}
          icon="chevron_down.svg"
          isHighlighted={!fuelTypes.isUsual}
          onPress={() => chooseFuel(fuelTypes)}
        />
      ) : (
        <FilterChip
          label="Conectores"
          icon="chevron_down.svg"
          isHighlighted={evFilter.connectorCodes.length > 0}
          count={evFilter.connectorCodes.length}
          onPress={() => openConnectorTypeSheet(evFilter)}
        />
      )}
      <FilterChip
        label="Ordenar"
        icon="sort.svg"
        isHighlighted={!sorts[kind].isNearness}
        onPress={() => chooseSort(sorts[kind])}
      />
      <FilterChip
        name="Filtrar"
        icon="advanced_filter.svg"
        isHighlighted={filter.appliedCount > 0}
        count={filter.appliedCount}
        onPress={() => (isFuel ? openFuelAdvancedFilterSheet(fuelFilter) : openEvAdvancedFilterSheet(evFilter))}
      />
    </View>
  )
})

/** Milliseconds for which the new choice is visible before the sheet closes. */
const visibleMs = 200

/**
 * `answer` serves as `onClose` and carries no value: the choice reaches the map through the
 * controller.
 */
const chooseFuel = (fuels: FuelTypesSelectorController) =>
  ask(answer => <FuelTypeSheet fuels={fuels} onClose={answer} />, 'sheet').answered

const chooseSort = (sort: SortSelectorController) =>
  ask(answer => <SortSheet sort={sort} onClose={answer} />, 'sheet').answered

const FuelTypeSheet = observer(function FuelTypeSheet({
  fuels,
  onClose,
}: {
  fuels: FuelTypesSelectorController
  onClose: () => void
}) {
  const choose = async (code: number) => {
    // Not awaited, so that the sheet closes after the short pause even if the work that follows a
    // new fuel takes longer.
    void fuels.selectFuelType(code)
    await pause(visibleMs)
    onClose()
  }
  // The options are plain literals built at each render, so `OptionRow` has nothing to observe in
  // them. This sheet must itself be an observer for the mark to move during the pause.
  return (
    <FilterSheetFrame title="Tipos de combustible" onClose={onClose}>
      <ChoiceGroup label="Tipos de combustible">
        {fuels.options.map(({code, name}) => (
          <OptionRow
            key={code}
            kind="radio"
            option={{name, selected: code === fuels.code, enabled: true}}
            onPress={() => choose(code)}
          />
        ))}
      </ChoiceGroup>
    </FilterSheetFrame>
  )
})

/**
 * Works like the fuel sheet, but a sort order is identified by its name, which is also the React
 * key and must therefore be unique.
 */
const SortSheet = observer(function SortSheet({sort, onClose}: {sort: SortSelectorController; onClose: () => void}) {
  const choose = async (name: string) => {
    void sort.select(name)
    await pause(visibleMs)
    onClose()
  }
  return (
    <FilterSheetFrame title="Ordenar por" onClose={onClose}>
      <ChoiceGroup label="Ordenar por">
        {sort.options.map(name => (
          <OptionRow
            key={name}
            kind="radio"
            option={{name, selected: name === sort.chosen, enabled: true}}
            onPress={() => choose(name)}
          />
        ))}
      </ChoiceGroup>
    </FilterSheetFrame>
  )
})

/**
 * `room` matches a filled row: 36 for the minimum height of a chip plus 12 for the padding below
 * make 48.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 8, paddingHorizontal: 16, paddingBottom: 12},
  room: {height: 48},
})
