/*
 * Lists the products of an order, each with its amount and, beneath it, its chosen options in
 * small grey text. Options come from two places: the product's own lists, and its variants, which
 * can carry lists in turn. A variant shows a price in brackets unless that price is zero or
 * absent. Lines without state of their own can use their position as key.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitGreyText} from '@/design/palette'
import {ProductSummaryLine} from '@/design/purchases/ProductSummaryCard'
import {captionTextStyle12} from '@/design/text'
import {pesos} from '@/values/thousands'
import {describeList, type ShownItem} from './storeOrder'

/** The products of an order with their options. */
export const OrderItems = ({items}: {items: ShownItem[]}) =>
  items.map(({name, price, quantity, listasModificadores, modificadoresVariantes}, index) => (
    <View key={index} style={[styles.item, index > 0 && styles.divided]}>
      <ProductSummaryLine name={name} quantity={quantity} amount={price}>
        <Lists lists={listasModificadores} />
        {modificadoresVariantes.map((variant, place) => (
          <View key={place}>
            <Text style={captionTextStyle12(kitGreyText)}>
              {variant.name}
              {!!variant.price && ` (${pesos(variant.price)})`}
            </Text>
            <Lists lists={variant.listasModificadores} />
          </View>
        ))}
      </ProductSummaryLine>
    </View>
  ))

/**
 * Draws the lists of a product and those inside a variant with the same code, one text for each
 * list. An empty array draws nothing, so callers need no check.
 */
const Lists = ({lists}: {lists: ShownItem['listasModificadores']}) =>
  lists.map((list, index) => (
    <Text key={index} style={captionTextStyle12(kitGreyText)}>
      {describeList(list)}
    </Text>
  ))

const styles = StyleSheet.create({
  item: {padding: 16},
  divided: {borderTopWidth: 1, borderColor: kitCardBorder},
})
