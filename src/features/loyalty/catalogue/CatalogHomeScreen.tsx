/*
 * Shows the product catalogue with the user's points, a search entry, the sort button, category
 * chips and a list that draws more products as the user scrolls. The catalogue controller is the
 * shared state: the chips and the sort button act on it, and the parts observe it separately, so
 * each redraws only for what it reads. Opening the screen first resets the controller, unless
 * another catalogue lies below, and then asks for fresh data. `Loaded` stands between the request
 * and the product list, which handles the scroll position and the hiding of the chips.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useLayoutEffect, useRef} from 'react'
import {StyleSheet, Text, View, type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {SearchPlaceholder} from '@/design/fields/SearchField'
import {CardRow} from '@/design/lists/CardRow'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {HidingPanel, useHideOnScroll} from '@/design/panels/HidingPanel'
import {closeService, openRoute, openRoutes} from '@/design/navigation'
import {
  kitBlue,
  kitHeaderShadow,
  kitNavyText,
  kitOptionBorder,
  kitSurfaceBlue,
  kitWhite,
  withOpacity,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {buildTextStyle, subtitleTextStyle} from '@/design/text'
import {userDataState} from '@/session/appState'
import {inPoints} from '@/values/thousands'
import {mayBeInBrio} from '../membership'
import {ActivateProgrammeBanner} from './ActivateProgrammeBanner'
import {trackCatalogView} from './catalogueEvents'
import {CatalogProductGrid} from './CatalogProductGrid'
import {openCatalogSortSheet} from './CatalogSortSheet'
import {FeaturedCarousel} from './FeaturedCarousel'
import {loyaltyCatalogue} from './LoyaltyCatalogController'
import {useEffectEvent} from '@/platform/useEffectEvent'

export const CatalogHomeScreen = observer(function CatalogHomeScreen() {
  const {reset, catalogue} = loyaltyCatalogue()
  // A layout effect runs before the screen is painted, so the category and order of an earlier
  // visit do not flash up. With one '/catalog' route open the controller is reset; with two it is
  // left alone.
  useLayoutEffect(() => {
    // A link may open the catalogue over itself. The one below keeps its category and order.
    if (openRoutes().filter(({name}) => name === '/catalog').length < 2) reset()
  }, [reset])
  useFresh(catalogue.load)
  // The effect returns `trackCatalogView` without calling it, so React runs it as the clean-up
  // when the screen unmounts, not when it opens.
  useEffect(() => trackCatalogView, [])
  // The banner follows `Screen` in the column and touches the bottom edge, which is why it has to
  // take the bottom inset.
  return (
    <View style={styles.screen}>
      <Screen title="Cátalogo Brio" onBack={closeService} scrolls={false} margin={0}>
        <View style={styles.top}>
          <PointsHeader />
          <View style={styles.row}>
            <View style={styles.search}>
              <SearchPlaceholder text="Buscar en catálogo" onPress={() => openRoute('/catalog/search')} />
            </View>
            <SortButton />
          </View>
        </View>
        <CatalogueList />
      </Screen>
      {!mayBeInBrio() && <ActivateProgrammeBanner isLowest />}
    </View>
  )
})

/**
 * Observes the balance on its own, so a new balance redraws this header and not the product list.
 */
const PointsHeader = observer(function PointsHeader() {
  return (
    <View style={styles.points}>
      <Picture name="lib/assets/brio_orvel_logo.png" height={20} />
      <Text style={subtitleTextStyle({color: kitNavyText})}>{inPoints(userDataState.current.saldoPuntosOrvel)}</Text>
    </View>
  )
})

/** Opens the sheet with the order. A badge shows that it is not the default one. */
const SortButton = observer(function SortButton() {
  const isCustom = loyaltyCatalogue().isCustomSortActive
  // The label tells screen readers what the border and the badge show to the eye.
  return (
    <Tap
      onPress={openCatalogSortSheet}
      label={isCustom ? 'Ordenar, con un orden elegido' : 'Ordenar'}
      style={[styles.sort, isCustom && styles.custom]}
    >
      <Picture name="lib/assets/svg/filter_icon.svg" width={20} height={20} />
      {isCustom && (
        <View style={styles.badge}>
          <Text style={buildTextStyle({color: kitWhite, size: 10, weight: 700})}>1</Text>
        </View>
      )}
    </Tap>
  )
})

/**
 * The child is a function, so `ProductList` is created when `Loaded` calls it and not together
 * with this element.
 */
const CatalogueList = () => (
  <Loaded
    of={loyaltyCatalogue().catalogue}
    title="Oops! Algo salió mal"
    text="Hubo un problema al cargar los productos"
  >
    {() => <ProductList />}
  </Loaded>
)

const ProductList = observer(function ProductList() {
  const {visibleProducts, featuredProducts, listTitle, sortKey, refreshNewestFirst} = loyaltyCatalogue()
  const bar = useHideOnScroll()
  // A new list may be too short to bring back a hidden bar by scrolling.
  const showBar = useEffectEvent(bar.reset)
  // Depends on the identity of the array, so it runs after the first render and whenever the
  // controller gives out another list. `showBar` is not a dependency, because an effect event
  // calls the latest `bar.reset` without triggering the effect.
  useEffect(() => showBar(), [visibleProducts])
  // `PullToRefresh` passes this ref on to the scroll view. The list jumps to the top for a new
  // title or order only, so new products under the same two leave the position alone.
  const list = useRef<ScrollView>(null)
  // A new `key` would remove the loading indicator when the user pulls the list down, which also resets the order.
  useLayoutEffect(() => list.current?.scrollTo({y: 0, animated: false}), [listTitle, sortKey])
  // `drawn` limits how many products reach the grid, which keeps a long catalogue from being
  // rendered at once.
  const {drawn, follow} = useGrowingList()
  // A scroll view takes a single `onScroll`, so this handler feeds both the hiding bar and the
  // growing list. `follow` also gets the full number of products, not the number drawn. The
  // throttle of 32 ms limits the events to about 30 a second.
  const scroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    bar.onScroll(event)
    follow(event, visibleProducts.length)
  }
  // The chips lie over the list rather than above it, so hiding them does not move the products.
  // The page makes up for it with a top padding of 66 + 24 = 90. The carousel's key is the number
  // of featured products, so when that number changes a new carousel is mounted and starts afresh.
  return (
    <View style={styles.list}>
      <PullToRefresh
        ref={list}
        onRefresh={refreshNewestFirst}
        onScroll={scroll}
        scrollEventThrottle={32}
        offset={barHeight}
        contentContainerStyle={styles.page}
      >
        {featuredProducts.length > 0 && <FeaturedCarousel key={featuredProducts.length} products={featuredProducts} />}
        <Heading size={16} style={styles.category}>
          {listTitle}
        </Heading>
        <CatalogProductGrid products={visibleProducts.slice(0, drawn)} />
      </PullToRefresh>
      <View style={styles.bar}>
        <HidingPanel isShown={bar.isShown}>
          <CategoryChips />
        </HidingPanel>
      </View>
    </View>
  )
})

const CategoryChips = observer(function CategoryChips() {
  const {categoryNames, selectedCategory, selectCategory} = loyaltyCatalogue()
  // A tap on the selected category is ignored, so it neither clears the choice nor selects the
  // same one again.
  return (
    <CardRow role="tablist" style={styles.chipBar} contentContainerStyle={styles.chips}>
      {categoryNames.map(name => (
        <ChoiceChip
          key={name}
          role="tab"
          label={name}
          isFilter
          isOn={name === selectedCategory}
          onPress={() => name !== selectedCategory && selectCategory(name)}
        />
      ))}
    </CardRow>
  )
})

/**
 * Must stay above `styles`, which reads it while the module loads. The chip bar's height, the
 * page's padding and the offset of the pull indicator all use it, so they change together.
 */
const barHeight = 66

/**
 * The row gap of 24 and the category title's margin of -8 leave 16 between the title and the grid.
 */
const styles = StyleSheet.create({
  screen: {flex: 1},
  top: {paddingHorizontal: 24, paddingBottom: 12, rowGap: 12},
  points: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 32,
    backgroundColor: withOpacity(kitBlue, 0.03),
  },
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  search: {flex: 1},
  sort: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 24,
    backgroundColor: kitWhite,
  },
  custom: {borderColor: kitBlue},
  badge: {
    position: 'absolute',
    top: -6,
    right: -6,
    minWidth: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: kitWhite,
    borderRadius: 10,
    backgroundColor: kitBlue,
  },
  list: {flex: 1, overflow: 'hidden', backgroundColor: kitSurfaceBlue},
  page: {paddingTop: barHeight + 24, rowGap: 24},
  category: {marginHorizontal: 24, marginBottom: -8},
  bar: {position: 'absolute', top: 0, left: 0, right: 0},
  chipBar: {height: barHeight, backgroundColor: kitWhite, boxShadow: `0 4px 12px ${kitHeaderShadow}`},
  chips: {alignItems: 'center', columnGap: 8, paddingHorizontal: 24},
})
