/*
 * Shows the charging station filters in two sheets: one with all sections, and a smaller one with
 * only the connector types. Both work on the same controller, which holds all the state, so the
 * components only draw its options and pass taps back to it. The main sheet sends each change
 * through controller methods that search again, while the connector sheet only toggles the draft.
 * Both apply it with the same method.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitButtonBlue, kitGreyText, kitNavyText, kitOptionBorder, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {connectorIconAsset} from '../cards/connectors'
import {powerClassIconAsset, splitPowerName} from '../cards/powerClass'
import {connectorTypeFromId} from '../data/ordering'
import {Folding} from '../detail/Folding'
import {FilterActionBar, FilterChoiceChip, FilterSection, FilterSheetFrame, OptionRow, SwitchRow} from './controls'
import type {EvAdvancedFilterController} from './EvAdvancedFilterController'
import type {FilterOption} from './FilterSections'

export function openEvAdvancedFilterSheet(filter: EvAdvancedFilterController) {
  // Not awaited, so the sheet appears without waiting for the search. The part of `open` before
  // its first wait, including `restore`, has already run by then, so the first picture shows the
  // applied choice.
  void filter.open()
  return ask(answer => <EvAdvancedFilterSheet filter={filter} onClose={() => answer()} />, 'sheet').answered
}

export function openConnectorTypeSheet(filter: EvAdvancedFilterController) {
  // Drops a draft left over from a sheet that was closed without applying. This matters because
  // applying here commits all sections, not only the connectors.
  filter.restore()
  return ask(answer => <ConnectorTypeSheet filter={filter} onClose={() => answer()} />, 'sheet').answered
}

type SheetProps = {filter: EvAdvancedFilterController; onClose: () => void}

/**
 * `observer` draws the sheet again when marks it has read change, for example when a search
 * disables services.
 */
const EvAdvancedFilterSheet = observer(function EvAdvancedFilterSheet({filter, onClose}: SheetProps) {
  const {general, orientation, services, power, connectors, availability, location} = filter.sections.lists
  const isOn = filter.filterEnabled
  const apply = () => {
    // Closes before applying, so the user doesn't wait for storing and for the map's reload.
    onClose()
    return filter.applyEvAdvancedFilter()
  }
  // Without a selected or applied option both handlers are `undefined`, as there is nothing to
  // clear or apply.
  const bar = (
    <FilterActionBar onClear={isOn ? filter.clearEvAdvancedFilter : undefined} onFilter={isOn ? apply : undefined} />
  )
  // The orientations stay in the tree and fold in and out with the highway switch. Services are
  // left out entirely while their list is empty, so no bare title appears.
  return (
    <FilterSheetFrame title="Filtrar por" onClose={onClose} isTall bar={bar}>
      <FilterSection>
        {general.map(option => (
          <SwitchRow key={option.code} option={option} onChange={() => filter.onFirstSectionSwitch(option.code)} />
        ))}
      </FilterSection>
      <Folding isOpen={filter.orientationVisible} ms={600}>
        <FilterSection title="Orientación">
          {orientation.map(option => (
            <OptionRow
              key={option.code}
              kind="radio"
              option={option}
              onPress={() => filter.selectSingleOption('orientation', option.code)}
            />
          ))}
        </FilterSection>
      </Folding>
      <FilterSection title="Disponibilidad de conectores">
        <View style={styles.chips}>
          {availability.map(({code, name, selected}) => (
            <FilterChoiceChip
              key={code}
              label={name}
              selected={selected}
              onPress={() => filter.selectSingleOption('availability', code)}
            />
          ))}
        </View>
      </FilterSection>
      <FilterSection title="Potencia del conector">
        <OptionTiles
          options={power}
          iconOf={powerClassIconAsset}
          onPress={code => filter.toggleOption('power', code)}
        />
      </FilterSection>
      <FilterSection title="Conectores">
        <OptionTiles
          options={connectors}
          iconOf={connectorIcon}
          onPress={code => filter.toggleOption('connectors', code)}
        />
      </FilterSection>
      <FilterSection title="Ubicación">
        {location.map(option => (
          <OptionRow
            key={option.code}
            kind="radio"
            option={option}
            onPress={() => filter.selectSingleOption('location', option.code)}
          />
        ))}
      </FilterSection>
      {services.length > 0 && (
        <FilterSection title="Servicios">
          {services.map(option => (
            <OptionRow
              key={option.code}
              kind="checkbox"
              option={option}
              onPress={() => filter.toggleOption('services', option.code)}
            />
          ))}
        </FilterSection>
      )}
    </FilterSheetFrame>
  )
})

const ConnectorTypeSheet = observer(function ConnectorTypeSheet({filter, onClose}: SheetProps) {
  const {connectors} = filter.sections.lists
  // Looks at the draft only, the applied types come from `connectorCodes`.
  const hasChosen = connectors.some(({selected}) => selected)
  const apply = () => {
    onClose()
    return filter.applyEvAdvancedFilter()
  }
  // Clearing is offered for a draft or an applied choice, filtering only for a draft. If two types
  // are applied and the user deselects both, only clearing remains, and that also removes them
  // from the map.
  const bar = (
    <FilterActionBar
      onClear={hasChosen || filter.connectorCodes.length ? filter.clearConnectorTypes : undefined}
      onFilter={hasChosen ? apply : undefined}
    />
  )
  // Toggles the sections directly instead of calling `toggleOption`, so a tap here starts no
  // search.
  return (
    <FilterSheetFrame title="Tipos de conector" onClose={onClose} bar={bar}>
      <OptionTiles
        options={connectors}
        iconOf={connectorIcon}
        onPress={code => filter.sections.toggle('connectors', code)}
      />
    </FilterSheetFrame>
  )
})

/**
 * Translates an option's code into a connector type before looking up its icon. It is defined
 * below the sheets, which is fine because they read it only while rendering, after the module has
 * loaded.
 */
const connectorIcon = (code: number) => connectorIconAsset(connectorTypeFromId(code))

type TilesProps = {
  options: FilterOption[]
  /**
   * Receives the option's code and returns the name for `Picture`, so the same tiles serve powers
   * and connectors.
   */
  iconOf: (code: number) => string
  onPress: (code: number) => unknown
}

/** Options as tiles with a picture, two in each row. */
const OptionTiles = observer(function OptionTiles({options, iconOf, onPress}: TilesProps) {
  // An odd number of options gets an invisible last tile. With three options, the third would
  // otherwise grow over the whole row, because tiles have `flexGrow: 1`.
  return (
    <View style={styles.tiles}>
      {options.map(({code, name, selected, enabled}) => {
        // The second part is drawn only if it isn't empty. The full `name` remains the label of
        // the `Tap`.
        const [label, range] = splitPowerName(name)
        // Disabled wins over selected: a disabled tile takes the border's color in any case, an
        // enabled one is navy when selected and grey otherwise.
        const color = enabled ? (selected ? kitNavyText : kitGreyText) : kitOptionBorder
        // A disabled tile gets no `onPress`, so it can't change the draft.
        return (
          <Tap
            key={code}
            role="checkbox"
            checked={selected}
            label={name}
            onPress={enabled ? () => onPress(code) : undefined}
            reach={0}
            style={[styles.tile, selected && styles.chosen]}
          >
            <Picture name={iconOf(code)} width={32} height={32} color={color} />
            <Text style={[mediumTextStyle(color), styles.name]}>{label}</Text>
            {!!range && <Text style={captionTextStyle12(color)}>{range}</Text>}
          </Tap>
        )
      })}
      {options.length % 2 > 0 && <View style={[styles.tile, styles.noTile]} />}
    </View>
  )
})

/**
 * A basis of 40% fits two tiles in a row, as three would need 120%, and `flexGrow` then fills the
 * rest. `chosen` follows `tile` in the style array, so its border and padding win: 11.5 + 1.5
 * takes the same 13 as 12 + 1.
 */
const styles = StyleSheet.create({
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8},
  tiles: {flexDirection: 'row', flexWrap: 'wrap', gap: 16, marginTop: 8},
  tile: {
    flexGrow: 1,
    flexBasis: '40%',
    alignItems: 'center',
    rowGap: 4,
    padding: 12,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
  },
  noTile: {borderColor: 'transparent'},
  // The thicker border takes its room from the padding.
  chosen: {
    padding: 11.5,
    borderWidth: 1.5,
    borderColor: kitButtonBlue,
    backgroundColor: withOpacity(kitButtonBlue, 0.03),
  },
  name: {textAlign: 'center'},
})
