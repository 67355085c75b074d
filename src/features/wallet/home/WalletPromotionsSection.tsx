/*
 * Shows the promotion's image below a heading, and leaves out the heading too when the home data
 * has no image address.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {wallet} from '../WalletStore'
import {HomeHeading} from './HomeHeading'

export const WalletPromotionsSection = observer(function WalletPromotionsSection() {
  const promotion = wallet().home?.promocion
  if (!promotion) return null
  return (
    <View style={styles.section}>
      <HomeHeading text="Promociones" />
      <NetworkImage url={promotion} placeholder="lib/assets/Banner_transparentes.png" style={styles.image} />
    </View>
  )
})

/**
 * The height follows from the width: an image 343 wide is 136 high.
 */
const styles = StyleSheet.create({
  section: {marginTop: 32, rowGap: 20},
  image: {width: '100%', aspectRatio: 686 / 272, borderRadius: 12},
})
