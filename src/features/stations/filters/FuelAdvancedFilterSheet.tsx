/*
 * Shows the fuel station filters in a sheet and passes each tap to the controller, which holds all
 * the state. Opening starts the controller's `open` and shows the sheet at once. Each change makes
 * the controller search again, and the sheet redraws as options become enabled or disabled.
 * Closing without applying leaves the map's filters alone.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {ask} from '@/design/questions'
import {Folding} from '../detail/Folding'
import {FilterActionBar, FilterChoiceChip, FilterSection, FilterSheetFrame, OptionRow, SwitchRow} from './controls'
import type {FuelAdvancedFilterController} from './FuelAdvancedFilterController'

export function openFuelAdvancedFilterSheet(filter: FuelAdvancedFilterController) {
  // Not awaited: the draft is reset before the first wait inside `open`, so only the enabled marks
  // may change after the sheet appears.
  void filter.open()
  return ask(answer => <FuelAdvancedFilterSheet filter={filter} onClose={() => answer()} />, 'sheet').answered
}

type SheetProps = {filter: FuelAdvancedFilterController; onClose: () => void}

const FuelAdvancedFilterSheet = observer(function FuelAdvancedFilterSheet({filter, onClose}: SheetProps) {
  const {general, stationTypes, orientations, services, agreements} = filter.sections.lists
  // True for applied options as well, so a user who has deselected everything can still confirm
  // that.
  const isOn = filter.filterEnabled
  const apply = () => {
    // The sheet closes first and the map reloads afterwards.
    onClose()
    return filter.applyFuelAdvancedFilter()
  }
  // The controller's method can be passed without a wrapper because `autoBind` ties it to its
  // object.
  const bar = (
    <FilterActionBar onClear={isOn ? filter.clearFuelAdvancedFilter : undefined} onFilter={isOn ? apply : undefined} />
  )
  // The orientations unfold only for the highway type. Services and agreements differ just in
  // title and options, so one loop draws both, with `section` also telling `toggle` which list to
  // change.
  return (
    <FilterSheetFrame title="Filtrar por" onClose={onClose} isTall bar={bar}>
      <FilterSection>
        {general.map(option => (
          <SwitchRow key={option.code} option={option} onChange={() => filter.toggleGeneral(option.code)} />
        ))}
      </FilterSection>
      <FilterSection title="Tipo de estación">
        <View style={styles.chips}>
          {stationTypes.map(({code, name, selected}) => (
            <FilterChoiceChip
              key={code}
              label={name}
              selected={selected}
              onPress={() => filter.toggleStationType(code)}
            />
          ))}
        </View>
      </FilterSection>
      <Folding isOpen={filter.orientationVisible} ms={600}>
        <FilterSection title="Orientación">
          {orientations.map(option => (
            <OptionRow
              key={option.code}
              kind="radio"
              option={option}
              onPress={() => filter.selectFuelOrientation(option.code)}
            />
          ))}
        </FilterSection>
      </Folding>
      {(['services', 'agreements'] as const).map(section => (
        <FilterSection key={section} title={section === 'services' ? 'Servicios' : 'Convenios'}>
          {(section === 'services' ? services : agreements).map(option => (
            <OptionRow
              key={option.code}
              kind="checkbox"
              option={option}
              onPress={() => filter.toggle(section, option.code)}
            />
          ))}
        </FilterSection>
      ))}
    </FilterSheetFrame>
  )
})

const styles = StyleSheet.create({chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8}})
