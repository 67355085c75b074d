/*
 * Draws a strip of category tiles that categoryTiles picks from the catalogue, followed by a tile
 * for the sheet of all categories. A tap is first reported and then navigates: a tile with a
 * category opens the catalogue at its code, a tile without one opens the aisle route. Timed tiles
 * also look up the menu that contains their category and show its hours over the image.
 */
import {useIsFocused} from '@react-navigation/native'
import {StyleSheet, Text, View} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {usePeek} from '@/design/lists/usePeek'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {kitBannerBlue, kitBlue, kitCardBorder, kitNavyText, kitStepBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, captionTextStyle12, mediumTextStyle12} from '@/design/text'
import {uniqueKeys} from '@/values/repetitions'
import {menuAvailabilityText} from '../catalogue/menus'
import type {StoreCategory} from '../catalogue/products'
import {logComponent} from '../storeEvents'
import {useStore} from '../useStore'
import {categoryTiles, type CategoryTile} from './homeContent'
import {openCatalogue} from '../catalogue/openCatalogue'

/**
 * The last tile uses this too, so logCard('Ver todas') sends "tieTx_card_categorias" with
 * categoria_nombre "Ver todas", as if that were a category.
 */
const logCard = (categoria_nombre: string) => logComponent('card_clic', 'tieTx', 'card_categorias', {categoria_nombre})

/** Some categories of the store. The strip scrolls once by itself to show that there are more. */
export function CategoriesSection() {
  const {catalogue} = useStore()
  // Renders again when the user returns to this page, because menus may have opened or closed meanwhile.
  useIsFocused()
  // The hook gets the strip's style and returns the props for CardRow, so padding and gaps of the
  // row are changed in styles.strip and not on the CardRow below.
  const peek = usePeek(styles.strip)
  const open = ({name, category}: CategoryTile) => {
    logCard(name)
    // A tile may come without a category. It then has no code to open the catalogue with and leads
    // to the aisle page.
    if (category) openCatalogue(category.code)
    else openRoute('/tindra/pasillo')
  }
  const openAll = () => {
    logCard('Ver todas')
    // The sheet's onClose is the answer of the question. The result is not awaited, so the event
    // below is sent when the sheet is requested and not when it closes.
    ask(answer => <AllCategoriesSheet categories={catalogue.categories} onClose={answer} />, 'sheet')
    logComponent('modal_solicitudInformacion_ver', 'tieTx', 'modal_repositorioCategorias')
  }
  // Takes the first menu whose categorias include the category's code. Without a category, or if
  // no menu lists it, the result is undefined and Hours draws nothing.
  const hoursOf = (category: StoreCategory | undefined) => {
    const menu = catalogue.menus.find(({categorias}) => category && categorias.includes(category.code))
    return menu && menuAvailabilityText(menu)
  }
  const tiles = categoryTiles(catalogue.categories)
  // Keys are built from the names because a tile may lack a category code. They are matched to the
  // tiles by index, so both must come from the same array.
  const keys = uniqueKeys(tiles, ({name}) => name)
  return (
    <CardRow {...peek}>
      {tiles.map((tile, index) => (
        <Tap key={keys[index]} onPress={() => open(tile)} reach={0} style={styles.tile}>
          <NetworkImage
            url={tile.image}
            placeholder="lib/assets/noimagen5.png"
            loading={imageGround}
            style={styles.image}
          />
          {tile.isTimed && <Hours text={hoursOf(tile.category)} />}
          <Text numberOfLines={2} style={[mediumTextStyle12(kitNavyText), styles.name]}>
            {tile.name.trim()}
          </Text>
        </Tap>
      ))}
      <Tap onPress={openAll} reach={0} style={styles.tile}>
        <View style={[styles.image, styles.all]}>
          <Picture name="all_categories.svg" width={32} height={32} color={kitBlue} />
        </View>
        <Text style={[mediumTextStyle12(kitNavyText), styles.name]}>Ver todas</Text>
      </Tap>
    </CardRow>
  )
}

/**
 * The double negation turns a missing or empty text into false, which React draws as nothing, so
 * no empty pill with a clock lies on the image.
 */
const Hours = ({text}: {text: string | undefined}) =>
  !!text && (
    <View style={styles.hours}>
      <Picture name="time_quarter_to.svg" width={14} height={14} color={kitStepBlue} />
      <Text style={captionTextStyle12(kitStepBlue)}>{text}</Text>
    </View>
  )

/** Stays on the stack below the catalogue, so that back leads to it. */
function AllCategoriesSheet({categories, onClose}: {categories: StoreCategory[]; onClose: () => void}) {
  // Unlike the tiles of the strip, these rows always have a category, so its code serves both as
  // key and as the place to open.
  const open = ({name, code}: StoreCategory) => {
    logComponent('modal_solicitudInformacion_clic', 'tieTx', 'modal_repositorioCategorias', {categoria_nombre: name})
    openCatalogue(code)
  }
  return (
    <Sheet onClose={onClose} hasFixedTop style={styles.sheet}>
      <View style={styles.top}>
        <SheetHeader title="Todas las categorías" />
      </View>
      <View>
        {categories.map(category => (
          <Tap key={category.code} onPress={() => open(category)} reach={0} style={styles.row}>
            <Text style={bodyTextStyle16(kitNavyText)}>{category.name}</Text>
          </Tap>
        ))}
      </View>
    </Sheet>
  )
}

/**
 * The box of "Ver todas" shares the image style, which keeps its label level with the other names.
 * The hours are positioned absolutely, so a timed tile is no taller than the rest.
 */
const styles = StyleSheet.create({
  strip: {paddingHorizontal: 24, columnGap: 12},
  tile: {width: 102, rowGap: 8},
  image: {width: 102, height: 80, borderRadius: 12, backgroundColor: kitWhite},
  all: {alignItems: 'center', justifyContent: 'center'},
  name: {textAlign: 'center'},
  hours: {
    position: 'absolute',
    top: 6,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 24,
    backgroundColor: kitBannerBlue,
  },
  sheet: {paddingHorizontal: 24, paddingBottom: 24},
  top: {paddingTop: 20, paddingBottom: 12, backgroundColor: kitWhite},
  row: {minHeight: 52, justifyContent: 'center', borderBottomWidth: 1, borderColor: kitCardBorder},
})
