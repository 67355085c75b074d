import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {kitBannerBlue, kitWhite} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {scaledDimension} from '../../../design/text'

type SelfServiceProductSelectionPageProps = {
  amount: ReactNode
  product: ReactNode
  refund: ReactNode
  /** Leads on to the payment. */
  next: ReactNode
}

/** How much to load, and which fuel. */
export function SelfServiceProductSelectionPage(props: SelfServiceProductSelectionPageProps) {
  const {amount, product, refund, next} = props
  return (
    <Screen title="Selección de producto" margin={0} background={kitBannerBlue} bottom={next}>
      <View style={styles.panel}>
        {amount}
        {scaledDimension(0.5)}
        {product}
        {scaledDimension(0.5)}
        {refund}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  panel: {flexGrow: 1, padding: 24, borderTopLeftRadius: 24, borderTopRightRadius: 24, backgroundColor: kitWhite},
})
