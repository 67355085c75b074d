import type {AnyText} from '@/values/records'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {ExpandableSection} from '../lists/ExpandableSection'
import {kitBannerBlue, kitGreyText, kitNavyText, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {bodyTextStyle14, mediumTextStyle, mediumTextStyle12} from '../text'
import {decimalText, pesosOrDash} from '@/values/thousands'

type ProductSummaryCardProps = {
  icon: string
  /** `undefined` shows a dash. */
  count: number | undefined
  /** The products, which are shown when the card is expanded. */
  children: ReactNode
  onToggle?: () => unknown
}

/** Summarises the further products of a purchase in one row. */
export function ProductSummaryCard({icon, count, children, onToggle}: ProductSummaryCardProps) {
  const title = (
    <View style={styles.title}>
      <View style={styles.icon}>
        <Picture name={icon} width={24} height={24} />
      </View>
      <View>
        <Text style={mediumTextStyle(kitNavyText)}>Estás llevando</Text>
        <Text
          style={bodyTextStyle14(kitGreyText)}
        >{`${count ?? '—'} ${count !== undefined && count < 2 ? 'producto' : 'productos'}`}</Text>
      </View>
    </View>
  )
  return (
    <View style={styles.card}>
      <ExpandableSection title={title} childrenPadding={styles.products} onToggle={onToggle}>
        {children}
      </ExpandableSection>
    </View>
  )
}

type ProductSummaryLineProps = {
  name: AnyText
  /** `undefined` shows a dash, as with the amount. */
  quantity: number | undefined
  amount: number | undefined
  /** Options that were chosen for the product. */
  children?: ReactNode
}

export function ProductSummaryLine({name, quantity, amount, children}: ProductSummaryLineProps) {
  const style = bodyTextStyle14(kitNavyText)
  return (
    <View style={styles.line}>
      <View style={styles.quantity}>
        <Text style={mediumTextStyle12(kitNavyText)}>{quantity === undefined ? '—' : decimalText(quantity)}</Text>
      </View>
      <View style={styles.texts}>
        <Text style={style}>{name}</Text>
        {children}
      </View>
      <Text style={[style, styles.amount]}>{pesosOrDash(amount)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {paddingHorizontal: 16, paddingVertical: 12, borderRadius: 16, backgroundColor: kitWhite},
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  icon: {padding: 8, borderRadius: 12, backgroundColor: kitBannerBlue},
  products: {paddingVertical: 12, rowGap: 12},
  line: {flexDirection: 'row', columnGap: 12},
  quantity: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: kitBannerBlue,
  },
  texts: {flex: 1, paddingTop: 2, rowGap: 2},
  amount: {paddingTop: 2},
})
