import {observer} from 'mobx-react-lite'
import type {ComponentProps, Ref} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {KitAnimation} from '../../../design/motion/KitAnimation'
import {kitNavyText, kitWhite} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'
import {scanProducts, type ScanStart} from '../scanning/scanProducts'
import {storeModule} from '../StoreModule'
import {CartButton} from './CartButton'
import {FarFromStoreBanner} from './Foot'

type StoreScreenProps = ComponentProps<typeof Screen> & {
  /** Offers to add products by their bar codes. */
  scansFrom?: ScanStart
  scanButton?: Ref<View>
}

/** A page of the open store: with its cart, and with a word to whoever is too far away to buy. */
export const StoreScreen = observer(function StoreScreen({scansFrom, scanButton, ...page}: StoreScreenProps) {
  const {isReadOnly} = storeModule()
  return (
    <View style={styles.page}>
      <Screen action={<CartButton />} {...page} />
      {isReadOnly && <FarFromStoreBanner />}
      {!!scansFrom && !isReadOnly && (
        <View style={styles.place}>
          <View ref={scanButton}>
            <Tap onPress={() => scanProducts(scansFrom)} label="Escanear productos" reach={0} style={styles.scan}>
              <KitAnimation name="lib/assets/anim/animated_scan_btn.json" width={48} />
              <Text numberOfLines={1} style={buildTextStyle({color: kitNavyText, size: 9, weight: 500})}>
                ESCANEAR PRODUCTOS
              </Text>
            </Tap>
          </View>
        </View>
      )}
    </View>
  )
})

/** What the scan button covers at the end of a page. */
export const scanRoom = 110

const styles = StyleSheet.create({
  page: {flex: 1},
  place: {position: 'absolute', left: 0, right: 0, bottom: 16, alignItems: 'center', pointerEvents: 'box-none'},
  scan: {
    alignItems: 'center',
    rowGap: 4,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 16,
    backgroundColor: kitWhite,
    boxShadow: '0 4px 16px #0C122D29',
  },
})
