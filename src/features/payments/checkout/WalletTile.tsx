import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {kitCardBorder, kitDisabledText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'

type WalletTileProps = {
  /** Left out when the wallet can't be chosen. */
  onPress?: () => unknown
  badge?: string
  /** Shown below the name. */
  balance: ReactNode
  /** The radio button. */
  mark: ReactNode
  children?: ReactNode
}

/** The wallet in a list of payment methods. Without children it is as high as the tiles of the cards. */
export const WalletTile = ({onPress, badge, balance, mark, children}: WalletTileProps) => (
  <View style={[styles.tile, !onPress && styles.disabled]}>
    {!!onPress && <Tap onPress={onPress} forFingersOnly reach={0} style={StyleSheet.absoluteFill} />}
    <View style={[styles.line, styles.through]}>
      <View style={styles.untouched}>
        <Picture
          name={onPress ? 'wallet_orvel_account_logo.svg' : 'wallet_orvel_account_logo_inactive.svg'}
          width={36}
          height={36}
        />
      </View>
      <View style={[styles.texts, styles.through]}>
        <View style={[styles.name, styles.untouched]}>
          <Text style={subtitleTextStyle({color: onPress ? kitNavyText : kitDisabledText})}>Orvel Pay</Text>
          {!!badge && <Badge text={badge} color="#FFE7A8" textColor={kitNavyText} />}
        </View>
        {balance}
      </View>
      {mark}
    </View>
    {children}
  </View>
)

const styles = StyleSheet.create({
  tile: {
    minHeight: 72,
    justifyContent: 'center',
    padding: 16,
    rowGap: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  disabled: {backgroundColor: kitSurfaceBlue},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  texts: {flex: 1, alignItems: 'flex-start'},
  name: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2},
  // Touches beside the balance reach the tile below and choose it.
  through: {pointerEvents: 'box-none'},
  untouched: {pointerEvents: 'none'},
})
