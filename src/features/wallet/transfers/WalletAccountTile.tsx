import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitGreyText, kitNavyText, kitOptionBorder, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {formatPhone} from '@/values/phones'
import type {Recipient} from '../operations/confirmTransferAmount'

type WalletAccountTileProps = {contact: Recipient; isChosen?: boolean; onPress?: () => unknown}

/** A contact's wallet as the destination of a transfer. */
export function WalletAccountTile({contact: {name, phone}, isChosen, onPress}: WalletAccountTileProps) {
  const content = (
    <>
      <Picture name="lib/assets/wallet_orvel_account_logo.png" width={44} height={44} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
          {name || formatPhone(phone)}
        </Text>
        <Text style={captionTextStyle12(kitGreyText)}>Orvel Pay</Text>
      </View>
    </>
  )
  if (!onPress) return <View style={[styles.tile, isChosen && styles.chosen]}>{content}</View>
  return (
    <Tap onPress={onPress} reach={0} style={[styles.tile, isChosen && styles.chosen]}>
      {content}
    </Tap>
  )
}

const styles = StyleSheet.create({
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  chosen: {borderColor: 'transparent', backgroundColor: kitBannerBlue},
  texts: {flex: 1, rowGap: 2},
})
