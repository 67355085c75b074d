/*
 * Lets the user edit a draft of the catalogue filters and hands it to the catalogue controller in
 * one go. The draft is local state that starts from the controller's filters, and the catalogue
 * stays untouched until the button at the bottom is pressed. Categories lead the flow: through
 * `withCategories` and `subcategoriesOf` they decide what the second group of chips offers.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {LightStatusBar} from '@/design/overlays/LightStatusBar'
import {kitGreen, kitRed, kitToastNavy, kitWhite, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {toggled} from '@/values/toggled'
import {subcategoriesOf, withCategories} from './filters'
import {loyaltyCatalogue} from './LoyaltyCatalogController'

/** Filters by several categories and subcategories. Only subcategories of chosen categories can be chosen. */
export const CatalogFilterScreen = observer(function CatalogFilterScreen() {
  const {categories, categoryNames, shownFilters, applyFilters} = loyaltyCatalogue()
  // `shownFilters` is used on the first render only, so a later change in the controller does not
  // overwrite the user's edits.
  const [filters, setFilters] = useState(shownFilters)
  // Goes through `withCategories` rather than a plain copy, because the subcategories depend on
  // the chosen categories and both must change in one update.
  const toggleCategory = (name: string) =>
    setFilters(withCategories(filters, toggled(filters.categories, name), categories))
  // The categories stay as they are here, so it is enough to replace the one list in a new object.
  const toggleSubcategory = (name: string) =>
    setFilters({...filters, subcategories: toggled(filters.subcategories, name)})
  // The only place where the draft leaves the screen. The cross calls `closeRoute` alone and so
  // discards the edits.
  const apply = () => {
    applyFilters(filters)
    closeRoute()
  }
  // `slice(1)` leaves the first category name without a chip. A subcategory that is not offered
  // still gets one, but with a null `onTap`, so it stays visible and can't be toggled.
  return (
    <Screen
      hasBack={false}
      background={kitToastNavy}
      bottom={
        <OrvelButton label="Aplicar filtros" wide height={50} style={OrvelButtonStyle.highlight} onPressed={apply} />
      }
    >
      <LightStatusBar />
      <View style={styles.header}>
        <Heading size={16} weight={500} color={kitWhite} style={styles.title}>
          Filtro de productos
        </Heading>
        <Tap onPress={closeRoute} label="Cerrar" reach={12} style={styles.close}>
          <Picture name="lib/assets/svg/icon_close.svg" width={12} height={12} color={kitRed} />
        </Tap>
      </View>
      <SectionTitle text="Tiendas" />
      <View style={styles.chips}>
        {categoryNames.slice(1).map(name => (
          <FilterChip
            key={name}
            label={name}
            selected={filters.categories.includes(name)}
            onTap={() => toggleCategory(name)}
          />
        ))}
      </View>
      <SectionTitle text="Productos" />
      <View style={styles.chips}>
        {subcategoriesOf(categories, filters.categories).map(({name, isOffered}) => (
          <FilterChip
            key={name}
            label={name}
            selected={filters.subcategories.includes(name)}
            onTap={isOffered ? () => toggleSubcategory(name) : null}
          />
        ))}
      </View>
    </Screen>
  )
})

const SectionTitle = ({text}: {text: string}) => (
  <Heading size={16} weight={400} color={withOpacity(kitWhite, 0.6)} style={styles.section}>
    {text}
  </Heading>
)

/**
 * A null `onTap` marks a chip that can't be pressed. It is independent of `selected`, which
 * controls the background and the picture.
 */
type FilterChipProps = {label: string; selected: boolean; onTap: (() => void) | null}

function FilterChip({label, selected, onTap}: FilterChipProps) {
  // The missing action is tested first, so a chip that can't be pressed is dimmed to 0.4 even when
  // it is selected. Otherwise white means selected and green means free to choose.
  const color = !onTap ? withOpacity(kitWhite, 0.4) : selected ? kitWhite : kitGreen
  return (
    <Tap
      role="checkbox"
      checked={selected}
      onPress={onTap}
      label={label}
      reach={4}
      style={[styles.chip, selected && styles.selected]}
    >
      <Text style={[bodyTextStyle14(color), styles.label]}>{label}</Text>
      {selected && <Picture name="lib/assets/selected_filter_icon.png" width={16} height={16} />}
    </Tap>
  )
}

/**
 * `maxWidth` and the label's `flexShrink` work together: a long name wraps inside the chip instead
 * of pushing the picture out. A selected chip keeps its border of 1 but makes it transparent, so
 * the text does not shift by the border's width.
 */
const styles = StyleSheet.create({
  header: {flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingLeft: 24},
  title: {flex: 1, textAlign: 'center'},
  close: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#F0F0F0',
  },
  section: {marginTop: 24, marginBottom: 16},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  chip: {
    maxWidth: '100%',
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: withOpacity(kitWhite, 0.4),
    borderRadius: 30,
  },
  label: {flexShrink: 1},
  selected: {borderColor: 'transparent', backgroundColor: withOpacity(kitWhite, 0.2)},
})
