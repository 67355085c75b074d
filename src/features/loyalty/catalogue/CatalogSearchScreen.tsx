/*
 * Lets the user search the points catalogue by text, together with the filters chosen on another
 * page. The screen creates one search controller per visit, and the input writes to it while the
 * results read from it. The text in the field changes at once, but the list follows the query,
 * which is set after a pause in typing. The loaded products and the filters come from the shared
 * loyalty catalogue, so a filter changed elsewhere also applies here.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {CloseControl} from '@/design/controls/CloseControl'
import {SearchField} from '@/design/fields/SearchField'
import type {TextSearch} from '@/design/fields/TextSearch'
import {openRoute} from '@/design/navigation'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {useTopAfter} from '@/design/lists/useTopAfter'
import {Loaded} from '@/design/loading/Loaded'
import {OrvelButton} from '@/design/OrvelButton'
import {
  kitBlue,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitSurfaceBlue,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, mediumTextStyle, titleTextStyle20} from '@/design/text'
import {logCatalogSearchView} from './catalogueEvents'
import {CatalogProductGrid} from './CatalogProductGrid'
import {CatalogSearchController} from './CatalogSearchController'
import {loyaltyCatalogue} from './LoyaltyCatalogController'

export const CatalogSearchScreen = observer(function CatalogSearchScreen() {
  const catalogue = loyaltyCatalogue()
  // The initialiser function runs on the first render alone, so later renders keep the same
  // controller and the typed text. Creating it directly in the body would reset the search on each
  // render.
  const [search] = useState(() => new CatalogSearchController(catalogue))
  // Asks for the catalogue as well, because this screen can be the first one to need it.
  useEffect(() => {
    logCatalogSearchView()
    void catalogue.catalogue.need()
  }, [catalogue])
  // Scrolling by the screen is off because the results bring their own ScrollView, and the search
  // field has to stay above them.
  return (
    <Screen title="Buscar cupones o puntos" hasBack={false} scrolls={false} margin={0} action={<CloseControl />}>
      <View style={styles.top}>
        <SearchInput search={search.typed} />
        <FilterButton />
      </View>
      <Results search={search} />
    </Screen>
  )
})

/**
 * A separate observer, so a keystroke renders the field again and not the whole screen. The type
 * function is passed on without its object, so it has to work when called detached.
 */
const SearchInput = observer(function SearchInput({search}: {search: TextSearch<string>}) {
  return (
    <View style={styles.input}>
      <SearchField
        hint="¿Qué canjearás hoy?"
        label="Buscar en el catálogo"
        value={search.text}
        onChange={search.type}
      />
    </View>
  )
})

/**
 * The border turns blue as soon as one category is chosen; no other part of the filters is looked
 * at.
 */
const FilterButton = observer(function FilterButton() {
  const isOn = loyaltyCatalogue().shownFilters.categories.length > 0
  return (
    <Tap
      onPress={() => openRoute('/catalog/filter_page')}
      label="Filtro de productos"
      style={[styles.filter, isOn && styles.focused]}
    >
      <Picture name="lib/assets/svg/filter_icon.svg" width={20} height={20} />
    </Tap>
  )
})

/**
 * The content is given as a function, so Found is not created before Loaded calls it.
 */
const Results = ({search}: {search: CatalogSearchController}) => (
  <Loaded of={loyaltyCatalogue().catalogue} title="Oops! Algo salió mal" text="Error al cargar los productos">
    {() => <Found search={search} />}
  </Loaded>
)

/**
 * Taking found out of the controller here reads a computed value during the render, so a new query
 * or new filters render the list again.
 */
const Found = observer(function Found({search: {typed, found}}: {search: CatalogSearchController}) {
  const {query} = typed
  const {drawn, follow} = useGrowingList()
  // Joining query and filters into a string compares them by content: a new filters object with
  // the same values gives the same key.
  const results = useTopAfter(JSON.stringify([query, loyaltyCatalogue().shownFilters]))
  // Without a query the list may be empty because of the filters, which does not mean that a search has found nothing.
  if (query && !found.length) return <CatalogNoResultsView query={query} onClear={() => typed.type('')} />
  // The number of all matches, not of the cards drawn so far: with 45 found and 20 drawn, the text
  // says 45.
  const count = found.length
  // With no query and nothing left by the filters, the count is hidden and the grid shows its own
  // notice. Handled taps persist, so a card reacts to the first tap while the keyboard is open.
  return (
    <ScrollView
      ref={results}
      onScroll={event => follow(event, count)}
      scrollEventThrottle={32}
      style={styles.results}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
    >
      {count > 0 && (
        <Text
          role="status"
          style={[mediumTextStyle(kitGreyText), styles.count]}
        >{`${count} ${count === 1 ? 'resultado' : 'resultados'}`}</Text>
      )}
      <CatalogProductGrid products={found.slice(0, drawn)} />
    </ScrollView>
  )
})

/**
 * Replaces the list, count included, when a query has no match. Clearing types an empty text,
 * which brings back the products that the filters allow.
 */
function CatalogNoResultsView({query, onClear}: {query: string; onClear: () => unknown}) {
  return (
    <View style={styles.nothing}>
      <Picture name="lib/assets/svg/search_icon.svg" width={56} height={56} color={kitDisabledText} />
      <View style={styles.wide}>
        <Text style={[titleTextStyle20(kitNavyText), styles.centred]}>No encontramos</Text>
        <Text style={[titleTextStyle20(kitNavyText), styles.centred]}>{`"${query}" 👀`}</Text>
      </View>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>Intenta con una búsqueda diferente</Text>
      <OrvelButton label="Limpiar búsqueda" height={48} width={160} onPressed={onClear} />
    </View>
  )
}

/**
 * The focused style holds just a border colour and must come after the filter style in the array,
 * since later styles win.
 */
const styles = StyleSheet.create({
  top: {flexDirection: 'row', columnGap: 12, paddingHorizontal: 24, paddingBottom: 12},
  input: {flex: 1},
  focused: {borderColor: kitBlue},
  filter: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 24,
    backgroundColor: kitWhite,
  },
  results: {flex: 1, backgroundColor: kitSurfaceBlue},
  count: {marginLeft: 25, marginVertical: 16},
  nothing: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 16,
    paddingHorizontal: 40,
    paddingBottom: 80,
  },
  // Breaks a long word, which would run off both edges.
  wide: {alignSelf: 'stretch'},
  centred: {textAlign: 'center'},
})
