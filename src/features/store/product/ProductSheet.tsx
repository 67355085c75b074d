/*
 * Lays out a product with its option sections and a bar to confirm them, below either a collapsing
 * picture or a plain title. The sections write each choice straight into `line`, so the caller
 * decides what a choice affects by passing a fresh line or a copy. Confirming and deleting run the
 * caller's action and then close; going back only closes. In a read-only store a banner takes the
 * place of the bar, and the rows are disabled by the same flag.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CollapsingImageHeader} from '@/design/panels/CollapsingImageHeader'
import {kitGreyText, kitNavyText, kitRed, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, subtitleTextStyle, titleTextStyle16} from '@/design/text'
import {useTapPause} from '@/design/useTapPause'
import {firebaseGenericTag} from '@/platform/analytics'
import {pesos} from '@/values/thousands'
import type {CartLine} from '../cart/CartLine'
import {FarFromStoreBanner} from '../controls/Foot'
import {noPicture, pictureUrl} from '../controls/ProductPicture'
import {storeModule} from '../StoreModule'
import {LineBar} from './LineBar'
import {OptionSection} from './OptionSection'
import {ZoomButton} from './ZoomButton'

type ProductSheetProps = {
  /** A line whose product has all options. Choosing an option changes the line. */
  line: CartLine
  label: string
  onDone: () => unknown
  onClose: () => void
  /**
   * The red delete button appears only when this is given, as `editLine` does for a line of the
   * cart.
   */
  onDelete?: () => unknown
  /**
   * Reaches the bar as `isSingle`; `chooseProduct` sets it to have one unit configured.
   */
  isChoice?: boolean
}

/** Lets the user choose the options of a product. */
export const ProductSheet = observer(function ProductSheet({
  line,
  label,
  onDone,
  onClose,
  onDelete,
  isChoice,
}: ProductSheetProps) {
  const {product} = line
  // The pause covers just the view around the sections. After one folds, the next moves up under
  // the finger, and a quick second tap would otherwise choose an option there. The bar is outside
  // that view and stays usable.
  const {pauseTaps, pausedTaps} = useTapPause()
  // Nothing is undone here. The choices remain in `line`, and they are dropped because the
  // caller's `onDone` never runs.
  const leave = () => {
    firebaseGenericTag('tindra_sg_modificador_atras')
    onClose()
  }
  // The action has to run before `onClose`. In `chooseProduct` both answer the same question,
  // `onDone` with the line and `onClose` with nothing, so the reverse order would answer "went
  // back" first.
  const finish = (action: () => unknown) => () => {
    action()
    onClose()
  }
  // Both layouts below share this content. The heading is left out without a picture, since the
  // plain screen shows the name as its title.
  const content = (
    <View style={styles.content}>
      {!!product.imagen && <Heading size={24}>{product.nombre}</Heading>}
      {!!product.descripcion && <Text style={bodyTextStyle16(kitGreyText)}>{product.descripcion}</Text>}
      {product.precio > 0 && <Text style={titleTextStyle16(kitNavyText)}>{pesos(product.precio)}</Text>}
      <View {...pausedTaps}>
        {product.listaModificadoresObject.map(list => (
          <OptionSection key={list.codigoInterno} line={line} list={list} onMove={pauseTaps} />
        ))}
      </View>
    </View>
  )
  return (
    <View style={styles.page}>
      {product.imagen ? (
        <CollapsingImageHeader
          imageUrl={pictureUrl(product.imagen)}
          placeholder={noPicture}
          fit="contain"
          height={264}
          title={product.nombre}
          corner={<ZoomButton product={product} />}
          leadingIconName="arrow_back.svg"
          onLeadingPressed={leave}
        >
          {content}
        </CollapsingImageHeader>
      ) : (
        <Screen title={product.nombre} onBack={leave} margin={0}>
          {content}
        </Screen>
      )}
      {storeModule().isReadOnly ? (
        <FarFromStoreBanner />
      ) : (
        <LineBar line={line} label={label} isSingle={isChoice} onPress={finish(onDone)}>
          {!!onDelete && (
            <Tap onPress={finish(onDelete)} style={styles.delete}>
              <Picture name="white_delete_icon.svg" width={20} height={20} />
              <Text style={subtitleTextStyle({color: kitWhite})}>Eliminar del pedido</Text>
            </Tap>
          )}
        </LineBar>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitWhite},
  content: {paddingHorizontal: 24, paddingTop: 16, paddingBottom: 32, rowGap: 10},
  delete: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexBasis: '100%',
    columnGap: 10,
    paddingHorizontal: 24,
    borderRadius: 12,
    backgroundColor: kitRed,
  },
})
