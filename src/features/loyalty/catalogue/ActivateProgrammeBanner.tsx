/*
 * Shows a strip with an invitation to join Brio and a button that calls `askToJoinBrio`. It does
 * not check membership itself: the screen that shows it decides, as `CatalogHomeScreen` does with
 * `mayBeInBrio`.
 */
import {useContext} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {kitSurfaceBlue, kitToastNavy} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle} from '@/design/text'
import {askToJoinBrio} from '../programme/onboarding/askToJoinBrio'

/** Invites users outside Brio, who can't redeem the products of the catalogue. */
export function ActivateProgrammeBanner({isLowest = false}: {/** At the bottom of the screen. */ isLowest?: boolean}) {
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  // Only the lowest element of a screen has to clear the system area: with an inset of 34 the
  // padding becomes 50, and elsewhere it stays 16.
  return (
    <View style={[styles.banner, {paddingBottom: 16 + (isLowest ? bottom : 0)}]}>
      <Picture name="lib/assets/svg/error_circle.svg" width={24} height={24} color={kitSurfaceBlue} />
      <Text numberOfLines={6} style={[bodyTextStyle14(kitSurfaceBlue), styles.text]}>
        Acumula puntos Brio activando el programa de beneficios Brio Orvel
      </Text>
      <Tap onPress={askToJoinBrio} reach={8} style={styles.button}>
        <Text style={boldTextStyle(kitSurfaceBlue)}>Ir a activar</Text>
      </Tap>
    </View>
  )
}

/**
 * The negative vertical offset casts the shadow upwards, over the content above the banner.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingTop: 16,
    paddingHorizontal: 16,
    backgroundColor: kitToastNavy,
    boxShadow: '0 -4px 12px #0C122D29',
  },
  text: {flex: 1},
  button: {paddingVertical: 8, borderRadius: 8},
})
