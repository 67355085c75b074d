/*
 * Draws the product table and the discounts in the box of a receipt. The header and the product
 * rows both go through `Cells`, which takes its widths from the one `columns` list, so that they
 * line up. A missing number becomes a dash and never removes its line.
 */
import {Fragment} from 'react'
import {StyleSheet, Text, View, type TextStyle} from 'react-native'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle12} from '@/design/text'
import {rendered, type AnyText} from '@/values/records'
import {decimalText, pesos, pesosOrDash} from '@/values/thousands'
import type {ReceiptCouponLine, ReceiptSaleLine} from './purchaseReceipt'

/** The table of the products. */
export function ReceiptSaleLines({lines, total = 'Total ($)'}: {lines: ReceiptSaleLine[]; total?: string}) {
  // The position is the key, because the same product may stand in two lines.
  return (
    <>
      <Cells texts={['Producto', 'Cant.', 'Precio', total]} style={mediumTextStyle12(kitGreyText)} />
      <Divider />
      {lines.map(({DescriProd, Cantidad, Unidad, Precio, Monto}, index) => (
        <Fragment key={index}>
          <Cells
            texts={[DescriProd, quantity(Cantidad, Unidad), pesosOrDash(Precio), pesosOrDash(Monto)]}
            style={captionTextStyle12(kitNavyText)}
          />
          <Divider />
        </Fragment>
      ))}
    </>
  )
}

/**
 * A count of 0 is written out. Only a missing one gives the dash, and then without the unit.
 */
const quantity = (count: number | undefined, unit: AnyText) =>
  count === undefined ? '—' : `${decimalText(count)} ${rendered(unit)}`

/**
 * The four texts match the four entries of `columns` by position, so that a further column needs a
 * change in both.
 */
function Cells({texts, style}: {texts: [AnyText, string, string, string]; style: TextStyle}) {
  return (
    <View style={styles.row}>
      {texts.map((text, column) => (
        <Text key={column} style={[style, columns[column]]}>
          {text}
        </Text>
      ))}
    </View>
  )
}

/** One line for each coupon that has lowered the price. */
export function ReceiptDiscountLines({lines}: {lines: ReceiptCouponLine[]}) {
  // The minus sign is added here, so that `ValorCupon` is expected without one.
  const style = bodyTextStyle14(kitNavyText)
  return lines.map(({GlosaCupones, ValorCupon}, index) => (
    <View key={index} style={styles.discount}>
      <Text style={[style, styles.name]}>{GlosaCupones}</Text>
      <Text style={style}>{ValorCupon === undefined ? '—' : `-${pesos(ValorCupon)}`}</Text>
    </View>
  ))
}

export const Divider = () => <View style={styles.divider} />

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  divider: {height: 1, backgroundColor: kitCardBorder},
  discount: {flexDirection: 'row', columnGap: 12, padding: 10, borderRadius: 8, backgroundColor: '#E3FBEF'},
  name: {flex: 1},
})

/**
 * The product gets 3 of 9 shares and the others 2 each: of 270 points left after the gaps, 90 and
 * three times 60.
 */
const columns: TextStyle[] = [
  {flex: 3},
  {flex: 2, textAlign: 'center'},
  {flex: 2, textAlign: 'center'},
  {flex: 2, textAlign: 'right'},
]
