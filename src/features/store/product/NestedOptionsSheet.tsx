/*
 * Shows the lists of choices that belong to a single option of a cart line and lets the user pick
 * from them. Each tap goes straight to the line's `toggle`, and the sheet keeps no selection of
 * its own. It observes the option, so rows, badges and the button follow the selection. When the
 * store is read-only, the same lists can be looked at but not changed.
 */
import {observer} from 'mobx-react-lite'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue} from '@/design/palette'
import {Sheet} from '@/design/Sheet'
import {captionTextStyle12, titleTextStyle16} from '@/design/text'
import {pesos} from '@/values/thousands'
import type {CartLine} from '../cart/CartLine'
import type {StoreProduct} from '../catalogue/products'
import {FarFromStoreBanner} from '../controls/Foot'
import {ProductPicture} from '../controls/ProductPicture'
import {StoreButton} from '../controls/StoreButton'
import {storeModule} from '../StoreModule'
import {OptionRow} from './OptionRow'
import {areListsValid, selectionRuleText} from './options'
import {StateBadge} from './StateBadge'

/**
 * `option` should be the object that belongs to `line`, not a copy: taps are passed to the line,
 * while the selection is read from the lists of the option.
 */
type NestedOptionsSheetProps = {line: CartLine; option: StoreProduct; onClose: () => void}

/** The options of an option, for example the flavour of a menu's drink. */
export const NestedOptionsSheet = observer(function NestedOptionsSheet({
  line,
  option,
  onClose,
}: NestedOptionsSheetProps) {
  // Switches two things together: rows lose their press handler, and the banner takes the place of
  // the button.
  const {isReadOnly} = storeModule()
  // The sheet's own scrolling is off because the list inside scrolls, which keeps the picture and
  // the foot in place. The button has no handler until `areListsValid` accepts the option, and
  // pressing it merely closes the sheet, as there is nothing left to save. The badge appears only
  // on lists that demand a choice, and a price of 0 is not shown.
  return (
    <Sheet onClose={onClose} radius={24} scrolls={false}>
      <View style={styles.top}>
        <ProductPicture path={option.imagen} style={styles.picture} />
        <View style={styles.close}>
          <CloseControl onPress={() => onClose()} on="sheet" />
        </View>
      </View>
      <ScrollView style={styles.grows} contentContainerStyle={styles.content}>
        <Heading size={24}>{option.nombre}</Heading>
        {option.precio > 0 && <Text style={titleTextStyle16(kitNavyText)}>{pesos(option.precio)}</Text>}
        {option.listaModificadoresObject.map(list => (
          <View key={list.codigoInterno}>
            <View style={styles.header}>
              <View style={styles.grows}>
                <Text style={titleTextStyle16(kitNavyText)}>{list.nombre}</Text>
                <Text style={captionTextStyle12(kitGreyText)}>{selectionRuleText(list)}</Text>
              </View>
              {list.minPermitted > 0 && <StateBadge isDone={list.modificadoresObjectSelccionados.length > 0} />}
            </View>
            {list.modificadoresObject.map(choice => (
              <OptionRow
                key={choice.codigoInterno}
                option={choice}
                list={list}
                onPress={isReadOnly ? undefined : () => line.toggle(choice, list)}
              />
            ))}
          </View>
        ))}
      </ScrollView>
      {isReadOnly ? (
        <FarFromStoreBanner />
      ) : (
        <View style={styles.foot}>
          <StoreButton label="Listo" onPress={areListsValid(option) ? () => onClose() : undefined} />
        </View>
      )}
    </Sheet>
  )
})

/**
 * `top` has a fixed height and `grows` lets the list take what remains, so the foot stays at the
 * bottom. `close` is absolute and lies over the picture without moving it.
 */
const styles = StyleSheet.create({
  top: {height: 176, backgroundColor: kitSurfaceBlue},
  picture: {flex: 1},
  close: {position: 'absolute', top: 16, right: 20},
  grows: {flex: 1},
  content: {paddingHorizontal: 24, paddingVertical: 20, rowGap: 8},
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingTop: 16,
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  foot: {paddingHorizontal: 24, paddingTop: 16, paddingBottom: 24},
})
