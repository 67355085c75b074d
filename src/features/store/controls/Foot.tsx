/*
 * Supplies what stands at the lower edge of a store page: a white bar for controls, and a blue
 * banner for users who cannot buy from where they are, whose news also exists as a dialog. Both
 * bars add the bottom safe-area inset to their own 16 points of padding, so that an inset of 34
 * gives 50.
 */
import {useContext, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {showMessage} from '@/design/dialogs'
import {kitBannerBlue, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {mediumTextStyle12} from '@/design/text'

/**
 * Falls back to 0 without a safe-area provider above, where the library's `useSafeAreaInsets`
 * would throw. It is a hook, so both bars must call it unconditionally.
 */
const useBottom = () => useContext(SafeAreaInsetsContext)?.bottom ?? 0

/** A bar of controls at the bottom of a page. */
export const Foot = ({children}: {children: ReactNode}) => (
  <View style={[styles.foot, {paddingBottom: useBottom() + 16}]}>{children}</View>
)

/** Replaces the controls that add products, for users who are too far away to buy. */
export const FarFromStoreBanner = () => (
  <View role="alert" style={[styles.banner, {paddingBottom: useBottom() + 16}]}>
    <Picture name="lib/assets/read_only_yellow_triangle.png" width={24} height={24} />
    <Text style={[mediumTextStyle12(kitNavyText), styles.text]}>
      {'Estás lejos de la tienda para realizar una compra\ndesde la app'}
    </Text>
  </View>
)

export const showFarFromStore = () =>
  showMessage({
    title: 'Estás lejos de la tienda',
    message: 'Actualmente, solo puedes adelantar el pedido desde la estación de servicio o en la tienda Tindra.',
    primaryLabel: 'Aceptar',
  })

const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 24,
    paddingTop: 16,
    backgroundColor: kitWhite,
    boxShadow: '0 -4px 16px #0C122D14',
  },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 24,
    paddingTop: 16,
    backgroundColor: kitBannerBlue,
  },
  text: {flex: 1},
})
