/*
 * Puts the general `Screen` into the frame of a store page: the cart button as its action, and at
 * most one bar below it. In a read-only store that bar is the banner; otherwise it is the
 * scanner's, if the page sets `scansFrom`.
 */
import {observer} from 'mobx-react-lite'
import {useContext, type ComponentProps, type Ref} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {KitAnimation} from '@/design/motion/KitAnimation'
import {kitNavyText, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {scanProducts, type ScanStart} from '../scanning/scanProducts'
import {storeModule} from '../StoreModule'
import {CartButton, cartButtonWidth} from './CartButton'
import {FarFromStoreBanner} from './Foot'

type StoreScreenProps = ComponentProps<typeof Screen> & {
  /** Shows the button of the barcode scanner. The value tells analytics where it was opened. */
  scansFrom?: ScanStart
  /**
   * Is attached to the scanner's bar, so it holds no view without `scansFrom` or while the store
   * is read-only.
   */
  scanButton?: Ref<View>
}

/** A page of the open store with the cart button. Users who are too far away to buy see a banner. */
export const StoreScreen = observer(function StoreScreen({scansFrom, scanButton, ...page}: StoreScreenProps) {
  const {isReadOnly} = storeModule()
  // The scanner's bar lies outside `Screen` and has to clear the safe area itself: an inset of 34
  // gives a padding of 42.
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  // The props of the page are spread after the defaults, so a page can replace the cart button by
  // passing its own `action` and `actionWidth`.
  return (
    <View style={styles.page}>
      <Screen action={<CartButton />} actionWidth={cartButtonWidth} {...page} />
      {isReadOnly && <FarFromStoreBanner />}
      {!!scansFrom && !isReadOnly && (
        <View ref={scanButton} style={[styles.bar, {paddingBottom: 8 + bottom}]}>
          <Tap onPress={() => scanProducts(scansFrom)} label="Escanear productos" reach={0} style={styles.scan}>
            <KitAnimation name="lib/assets/anim/animated_scan_btn.json" width={40} />
            <Text style={mediumTextStyle(kitNavyText)}>ESCANEAR PRODUCTOS</Text>
          </Tap>
        </View>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  page: {flex: 1},
  bar: {paddingTop: 8, backgroundColor: kitWhite, boxShadow: '0 -2px 8px #0C122D14'},
  scan: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', columnGap: 12, minHeight: 48},
})
