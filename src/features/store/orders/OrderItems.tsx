import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitCardBorder, kitGreyText, kitNavyText} from '../../../design/palette'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12} from '../../../design/text'
import {pesos} from '../../../values/thousands'
import {describeList, type ChosenList, type ShownItem} from './storeOrder'

/** What was bought, with all that was chosen for it. */
export const OrderItems = ({items}: {items: ShownItem[]}) =>
  items.map(({name, price, quantity, listasModificadores, modificadoresVariantes}, index) => (
    <View key={index} style={[styles.item, index > 0 && styles.divided]}>
      <View style={styles.quantity}>
        <Text style={bodyTextStyle14(kitNavyText)}>{quantity}</Text>
      </View>
      <View style={styles.texts}>
        <Text style={bodyTextStyle16(kitNavyText)}>{name}</Text>
        <Lists lists={listasModificadores} />
        {modificadoresVariantes.map(variant => (
          <View key={variant.idVariante}>
            <Text style={captionTextStyle12(kitGreyText)}>
              {variant.price > 0 ? `${variant.name} (${pesos(variant.price)})` : variant.name}
            </Text>
            <Lists lists={variant.listasModificadores} />
          </View>
        ))}
      </View>
      <Text style={bodyTextStyle16(kitNavyText)}>{pesos(price)}</Text>
    </View>
  ))

const Lists = ({lists}: {lists: ChosenList[]}) =>
  lists.map(list => (
    <Text key={list.id} style={captionTextStyle12(kitGreyText)}>
      {describeList(list)}
    </Text>
  ))

const styles = StyleSheet.create({
  item: {flexDirection: 'row', columnGap: 12, padding: 16},
  divided: {borderTopWidth: 1, borderColor: kitCardBorder},
  quantity: {
    minWidth: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: kitBannerBlue,
  },
  texts: {flex: 1, rowGap: 2},
})
