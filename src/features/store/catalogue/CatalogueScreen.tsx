/*
 * Shows the products of the open menus under a bar of category names, and keeps the bar and the
 * list in step. Both work from `code`, the category at the top: scrolling reports an index that
 * `follow` turns into a code, and a tap on the bar goes through `choose`, which also makes the
 * list jump. The index is derived again on each render, so it stays right when the categories
 * change.
 */
import {useEffect, useRef, useState} from 'react'
import {ScrollView, StyleSheet, Text, View, type LayoutChangeEvent} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {closeRoute} from '@/design/navigation'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {SearchBarButton} from '../controls/SearchBarButton'
import {StoreScreen} from '../controls/StoreScreen'
import {useStore} from '../useStore'
import {CatalogueTour} from './CatalogueTour'
import {CategoryList, type CategoryListHandle} from './CategoryList'
import {NoProducts} from './ProductRow'
import {useCategories} from './useCategories'

/**
 * `category` is a category's code, not its position in the list.
 */
type CatalogueScreenProps = {route: {params?: {category?: number}}}

/** All products of the open menus, by category. */
export function CatalogueScreen({route: {params}}: CatalogueScreenProps) {
  const {store} = useStore()
  const categories = useCategories()
  /** The category at the top of the list. */
  const [code, setCode] = useState(params?.category)
  // `findIndex` gives -1 when no code is set or its category is gone, and the list then falls back
  // to the first one. With the codes 10, 20 and 30, code 20 gives 1; once 10 has closed it gives
  // 0.
  const index = Math.max(
    0,
    categories.findIndex(category => category.code === code),
  )
  const list = useRef<CategoryListHandle>(null)
  const search = useRef<View>(null)
  const scan = useRef<View>(null)
  const cart = useRef<View>(null)
  // The bar follows the list only once a category has been chosen.
  const [follows, setFollows] = useState(params?.category !== undefined)

  // Keeps the code because positions shift when a menu opens or closes. For an empty list
  // `CategoryList` can report -1, which clears the code.
  const follow = (reached: number) => setCode(categories[reached]?.code)
  // Has to call `follow` itself: `jumpTo` sets the list's own top section first, so the scroll
  // event that comes after finds nothing new and doesn't call `onReach`.
  const choose = (chosen: number) => {
    setFollows(true)
    follow(chosen)
    list.current?.jumpTo(chosen)
  }
  const leave = () => {
    firebaseGenericTag('tindra_sg_catalogo_volver')
    closeRoute()
  }
  return (
    <CatalogueTour search={search} scan={scan} cart={cart}>
      <StoreScreen
        title={store.ubicacionNombreApp}
        onBack={leave}
        scrolls={false}
        margin={0}
        scansFrom="catalogue"
        scanButton={scan}
      >
        <View ref={cart} style={styles.cart} />
        <View style={styles.search}>
          <SearchBarButton ref={search} />
        </View>
        <CategoryBar names={categories.map(({name}) => name)} index={follows ? index : 0} onChoose={choose} />
        {!categories.length && <NoProducts />}
        <CategoryList
          // When a menu has opened or closed, the new list starts at the category that the user saw.
          key={categories.map(category => category.code).join()}
          ref={list}
          sections={categories.map(category => ({category}))}
          start={index}
          onReach={follow}
        />
      </StoreScreen>
    </CatalogueTour>
  )
}

type CategoryBarProps = {names: string[]; index: number; onChoose: (index: number) => void}

/** Scrolls by itself to keep the chosen category visible. */
function CategoryBar({names, index, onChoose}: CategoryBarProps) {
  const bar = useRef<ScrollView>(null)
  // The left edge of each tab, filled in by `onLayout`. It is a ref because a measurement needs no
  // new render.
  const places = useRef<number[]>([])
  // Leaves 24 to the left of the tab, as much as the bar's padding: a tab at 200 scrolls to 176,
  // the first one at 24 to 0. A tab without a measurement counts as 0.
  const show = (at: number) => bar.current?.scrollTo({x: Math.max(0, (places.current[at] ?? 0) - 24), animated: true})
  // On the first render this can run before the tabs are measured, so `place` scrolls again when
  // the layout of the chosen tab arrives.
  useEffect(() => show(index), [index])
  const place = (at: number) => (event: LayoutChangeEvent) => {
    places.current[at] = event.nativeEvent.layout.x
    if (at === index) show(at)
  }
  return (
    <View>
      <CardRow ref={bar} contentContainerStyle={styles.bar}>
        {names.map((name, at) => {
          const isOn = at === index
          return (
            <View key={at} onLayout={place(at)}>
              <Tap
                role="tab"
                selected={isOn}
                onPress={() => onChoose(at)}
                reach={0}
                style={[styles.tab, isOn && styles.on]}
              >
                <Text style={mediumTextStyle(isOn ? kitBlue : kitGreyText)}>{name}</Text>
              </Tap>
            </View>
          )
        })}
      </CardRow>
    </View>
  )
}

const styles = StyleSheet.create({
  // The tour points at the cart button in the bar above.
  cart: {position: 'absolute', top: -52, right: 10, width: 76, height: 48, pointerEvents: 'none'},
  search: {paddingHorizontal: 24, paddingTop: 4},
  bar: {paddingHorizontal: 24, columnGap: 24},
  tab: {height: 44, justifyContent: 'center', borderBottomWidth: 2, borderColor: 'transparent'},
  on: {borderColor: kitBlue},
})
