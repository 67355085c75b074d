/*
 * Draws the price lines of a checkout as a card of label and amount pairs, in the order given.
 * Each row's kind picks its text style and default sign, and an amount that is still undefined is
 * drawn as a shimmer box beside its label.
 */
import {StyleSheet, Text, View} from 'react-native'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {kitDoneGreen, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {bodyTextStyle14, mediumTextStyle, titleTextStyle16} from '@/design/text'
import type {AnyText} from '@/values/records'
import {pesos} from '@/values/thousands'
import {CheckoutHeading} from './CheckoutHeading'

export type SummaryRow = {
  label: AnyText
  /** `undefined` while loading. */
  pesos: number | undefined
  /** `discount` is green with a minus, `total` is bold. */
  kind?: 'discount' | 'total'
  /**
   * Goes in front of the formatted amount. Left out, it becomes '-' for a discount and nothing for
   * other rows; an explicit '' therefore also removes a discount's minus.
   */
  sign?: '+' | '-' | ''
}

/** The rows that lead to the total. */
export const CheckoutSummary = ({rows}: {rows: SummaryRow[]}) => (
  <View>
    <CheckoutHeading title="Resumen" />
    <View style={styles.card}>
      {rows.map(({label, pesos: amount, kind, sign = kind === 'discount' ? '-' : ''}, index) => {
        // A row without a kind gets the plain look, and label and amount share it.
        const style = looks[kind ?? 'plain']()
        return (
          <View key={index} style={styles.row}>
            <Text style={[style, styles.label]}>{label}</Text>
            {amount === undefined ? (
              <ShimmerBox width={72} height={20} margin={{}} borderRadius={4} />
            ) : (
              <Text style={style}>{sign + pesos(amount)}</Text>
            )}
          </View>
        )
      })}
    </View>
  </View>
)

/**
 * A new kind needs an entry here, because the row calls the entry without checking that it exists.
 */
const looks = {
  plain: () => bodyTextStyle14(kitGreyText),
  discount: () => mediumTextStyle(kitDoneGreen),
  total: () => titleTextStyle16(kitNavyText),
}

const styles = StyleSheet.create({
  card: {padding: 16, rowGap: 12, borderRadius: 16, backgroundColor: kitWhite},
  row: {flexDirection: 'row', columnGap: 16},
  label: {flex: 1},
})
