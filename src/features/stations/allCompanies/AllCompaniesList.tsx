/*
 * Renders the contents of the map's sliding panel: the list of stations with its placeholder and
 * its notice for no results, and the row of controls above it. What is shown comes from the
 * `MapBloc`, and `Stations`, `DistanceAndPrice` and `QuickControls` are observers, so they follow
 * changes to it. Choices of fuel and order go back through the bloc's setters, while a tapped row
 * is handed to `onOpen`.
 */
import {observer} from 'mobx-react-lite'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue, kitBlue, kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {usePanelList} from '@/design/panels/SlidingPanel'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, captionTextStyle12, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {distanceText} from '@/values/distance'
import {uniqueKeys} from '@/values/repetitions'
import {pesos} from '@/values/thousands'
import {TagChip} from '../cards/summary'
import {nearness} from '../data/ordering'
import {logFiltersOpened, logFuelOpened, logSortOpened} from './events'
import {byPrice, type MapBloc} from './MapBloc'
import {formatStationAddress, type MapStation} from './mapStations'

type ListProps = {bloc: MapBloc; onOpen: (station: MapStation) => unknown}

/**
 * Only passes the directory on, without reading its value, and so is no observer itself. The rows
 * are read from the bloc in `Stations`.
 */
export const AllCompaniesList = ({bloc, onOpen}: ListProps) => (
  <View style={styles.frame}>
    <Loaded of={bloc.directory} placeholder={<Placeholder />}>
      {() => <Stations bloc={bloc} onOpen={onOpen} />}
    </Loaded>
  </View>
)

/**
 * Shares the `list` style with the real rows, so the spacing stays the same when they replace it.
 */
const Placeholder = () => (
  <View role="progressbar" aria-label="Cargando" style={styles.list}>
    {[0, 1, 2, 3].map(row => (
      <ShimmerBox key={row} width="100%" height={64} borderRadius={18} margin={{}} />
    ))}
  </View>
)

const Stations = observer(function Stations({bloc, onOpen}: ListProps) {
  const {shown, isStoreView, isEvView, ownOnly, selectedCodes, fuelName, sort} = bloc
  // One string stands for the searched place, the filters, the fuel and the order. It compares by
  // content, whereas an array built here would be a different object on each render.
  const scrolling = usePanelList(JSON.stringify([bloc.place.searched, ownOnly, selectedCodes, fuelName, sort]))
  // React needs distinct keys among siblings, so the keys are made for the whole list at once and
  // then matched to the stations by index.
  const keys = uniqueKeys(shown, ({code}) => code)
  return (
    <ScrollView {...scrolling} contentContainerStyle={styles.list}>
      {isStoreView && shown.length > 0 && <StoreHeading count={shown.length} />}
      {shown.map((station, index) => (
        <Tap key={keys[index]} onPress={() => onOpen(station)} reach={0} style={styles.row}>
          <Picture name={iconOf(station, isStoreView, isEvView)} width={32} height={32} />
          {isStoreView ? <StoreLines station={station} /> : <AddressLine station={station} />}
          {isStoreView || isEvView ? (
            <Text style={mediumTextStyle(kitBlue)}>{distanceTo(station, bloc)}</Text>
          ) : (
            <DistanceAndPrice station={station} bloc={bloc} />
          )}
        </Tap>
      ))}
      {shown.length === 0 && <NoResults />}
    </ScrollView>
  )
})

/** Returns the distance from the user, also around a searched place; empty while their location is unknown. */
const distanceTo = (station: MapStation, {place}: MapBloc) => distanceText(place.kmTo(station))

/**
 * The keys must match `company` exactly, in upper case. Other companies get the generic picture.
 */
const brandIcons: Record<string, string> = {
  ORVEL: 'item_map_orvel.png',
  SHELL: 'item_map_shell.png',
  PETROBRAS: 'item_map_petrobras.png',
}

/**
 * The view counts before the brand: a `SHELL` station has its own picture in the normal list, but
 * the store picture in the store view. The store view also wins over the EV view.
 */
const iconOf = ({company}: MapStation, isStore: boolean, isEv: boolean) =>
  isStore ? 'item_map_tindra.svg' : isEv ? 'item_map_ambrel.svg' : (brandIcons[company] ?? 'item_map_generico.png')

const AddressLine = ({station}: {station: MapStation}) => (
  <Text style={[captionTextStyle12(kitNavyText), styles.stretch]}>{formatStationAddress(station)}</Text>
)

/**
 * Only the first store is named. A station without stores or heading still shows its address.
 */
const StoreLines = ({station: {heading, stores, address}}: {station: MapStation}) => (
  <View style={styles.stretch}>
    {!!heading && <TagChip text={heading} />}
    {!!stores[0] && <Text style={mediumTextStyle(kitNavyText)}>{stores[0].name}</Text>}
    <Text style={captionTextStyle12(kitGreyText)}>{address}</Text>
  </View>
)

const DistanceAndPrice = observer(function DistanceAndPrice({station, bloc}: {station: MapStation; bloc: MapBloc}) {
  // A missing price and a price of 0 both give an empty line, not an amount of zero.
  const price = bloc.priceOf(station)
  const lines = [distanceTo(station, bloc), price ? pesos(price) : '']
  // The first line is the larger, coloured one and shows what the list is sorted by. For a station
  // at 2 km with a price of 1200, sorting by price puts 1200 on top and the distance below;
  // otherwise the distance comes first.
  const [first, second] = bloc.sort === byPrice ? lines.toReversed() : lines
  return (
    <View style={styles.end}>
      <Text style={buildTextStyle({color: kitBlue, size: 15, weight: 500})}>{first}</Text>
      <Text style={buildTextStyle({size: 13})}>{second}</Text>
    </View>
  )
})

/**
 * `Stations` renders this only with at least one row, so the singular is used for exactly 1 and
 * the plural from 2. The title is a string expression because JSX text would not keep its line
 * break.
 */
const StoreHeading = ({count}: {count: number}) => (
  <View style={styles.heading}>
    <View style={styles.headingLine}>
      <Heading size={18} style={styles.stretch}>
        {'¿Dónde quieres\ncomprar hoy? 😋'}
      </Heading>
      <Text style={captionTextStyle12(kitGreyText)}>{`${count} ${count < 2 ? 'cercana' : 'cercanas'}`}</Text>
    </View>
    <View style={styles.pickUp}>
      <Picture name="time_quarter_to.svg" width={16} height={16} />
      <Text style={captionTextStyle12(kitGreyText)}>
        Recoge tu pedido en el mesón:
        <Text style={buildTextStyle({color: kitNavyText, size: 12, weight: 700})}> 5 a 15 minutos</Text>
      </Text>
    </View>
  </View>
)

/**
 * Shared by the filter button and the notice for no results, so both ways are logged alike.
 */
const openFilters = () => {
  openRoute('/map/filter_page')
  logFiltersOpened()
}

const NoResults = () => (
  <View style={styles.none}>
    <Picture name="lib/assets/grey_exclamation_circle.png" width={48} height={48} />
    <Text style={subtitleTextStyle({color: kitNavyText})}>No encontramos coincidencias</Text>
    <Text style={bodyTextStyle14(kitGreyText)}>Prueba cambiar o eliminar algunos filtros</Text>
    <OrvelButton size="normal" label="Abrir filtros" style={OrvelButtonStyle.text} onPressed={openFilters} />
  </View>
)

/** Buttons for filters, fuel and sort order above the list. */
export const QuickControls = observer(function QuickControls({bloc}: {bloc: MapBloc}) {
  const {options, fuel, fuelName, sort} = bloc
  const chooseSort = () => {
    // The position in this array is the row in the wheel, so the same array finds the current row
    // and translates the chosen one back.
    const sorts = [nearness, byPrice]
    logSortOpened()
    return pick('Ver por', sorts, sorts.indexOf(sort), row => bloc.setSort(sorts[row]!))
  }
  const chooseFuel = () => {
    // The wheel shows labels, but the bloc is given the product: a fuel may be labelled `Gasolina
    // 93` and have the product `Gas 93`. The row number connects the two, so `names` must keep the
    // order of `options.fuels`.
    const names = options.fuels.map(({label}) => label)
    logFuelOpened()
    // Without a chosen fuel the wheel starts at the first row.
    return pick('Combustible', names, fuel ? options.fuels.indexOf(fuel) : 0, row =>
      bloc.setFuel(options.fuels[row]!.product),
    )
  }
  // While there are no fuels, the fuel button gets no `onPress`, so the wheel cannot open with an
  // empty list.
  return (
    <View style={styles.controls}>
      <Tap onPress={openFilters} label="Filtrar estaciones">
        <Picture name="lib/assets/map_filter.png" width={36} height={36} />
      </Tap>
      <Tap onPress={options.fuels.length ? chooseFuel : undefined} style={[styles.control, styles.fuel]} reach={2}>
        <Text numberOfLines={1} style={mediumTextStyle('#1A42F9')}>
          {fuelName}
        </Text>
        <Picture name="double_arrow.png" width={16} height={16} color="#1A42F9" />
      </Tap>
      <Tap onPress={chooseSort} style={[styles.control, styles.sort]} reach={2}>
        <Text style={[bodyTextStyle14(kitNavyText), styles.stretch]}>Ver por:</Text>
        <Text style={mediumTextStyle('#1A42F9')}>{sort}</Text>
        <Picture name="double_arrow.png" width={16} height={16} color="#1A42F9" />
      </Tap>
    </View>
  )
})

/**
 * Shows a wheel with a single column and reports the chosen row as an index into `items`.
 * `indexOf` gives -1 for a value that is not listed, which is raised to 0 here so that the wheel
 * starts at a row that exists.
 */
async function pick(label: string, items: string[], chosen: number, onChosen: (row: number) => void) {
  const rows = await showWheelPicker({label, data: items.map(value => ({value})), selecteds: [Math.max(0, chosen)]})
  // Without a result the callback is not called and the current choice stays. The test is on the
  // array, not on the row, because row 0 is a valid choice.
  if (rows) onChosen(rows[0]!)
}

/**
 * `stretch` takes the width left in a row and so pushes what follows to the right edge. `fuel` and
 * `sort` divide the space beside the filter button in the ratio 4 to 6.
 */
const styles = StyleSheet.create({
  stretch: {flex: 1},
  frame: {flex: 1, paddingHorizontal: 10},
  list: {rowGap: 10, paddingTop: 2, paddingBottom: 24},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 10,
    minHeight: 60,
    padding: 10,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
  },
  end: {alignItems: 'flex-end'},
  heading: {rowGap: 8, paddingHorizontal: 6, paddingBottom: 4},
  headingLine: {flexDirection: 'row', alignItems: 'flex-end'},
  pickUp: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  none: {alignItems: 'center', rowGap: 6, paddingTop: 24},
  controls: {flexDirection: 'row', alignItems: 'center', columnGap: 8, paddingHorizontal: 10, paddingBottom: 10},
  control: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 4,
    minHeight: 36,
    paddingHorizontal: 12,
    borderRadius: 18,
    backgroundColor: kitBannerBlue,
  },
  fuel: {flex: 4},
  sort: {flex: 6},
})
