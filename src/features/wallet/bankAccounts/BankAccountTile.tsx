/*
 * Shows a bank account as a tile, either as the one already chosen or as one of several options.
 * Both tiles share the same lines with logo, name, short account and bank, and differ in their
 * frame and in what can be tapped. The option has two separate tap areas side by side, so opening
 * its menu doesn't choose the account.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {kitBannerBlue, kitGreyText, kitNavyText, kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {nameOfBankAccount, shortBankAccount, type TransferBankAccount} from './bankAccountsApi'

/** The bank account that the user has chosen. */
export const BankAccountTile = ({account}: {account: TransferBankAccount}) => (
  <View style={[styles.tile, styles.filled]}>
    <BankAccountLines account={account} />
  </View>
)

/**
 * onPress belongs to the account's lines and onOptions to the icon beside them.
 */
type OptionProps = {account: TransferBankAccount; onPress: () => unknown; onOptions: () => unknown}

/** One of several bank accounts to choose from, with a button for more options. */
export const BankAccountOptionTile = ({account, onPress, onOptions}: OptionProps) => (
  <View style={[styles.tile, styles.framed]}>
    <Tap
      onPress={onPress}
      label={`${nameOfBankAccount(account)}, ${account.banco}, ${shortBankAccount(account)}`}
      reach={0}
      style={styles.choice}
    >
      <BankAccountLines account={account} />
    </Tap>
    <Tap onPress={onOptions} label={`Opciones de ${nameOfBankAccount(account)}`}>
      <Picture name="icon_options.svg" width={24} height={24} />
    </Tap>
  </View>
)

/**
 * Returns a fragment, so the logo and the texts become direct children of the caller's container.
 * That container has to lay them out in a row, as the styles "tile" and "choice" do.
 */
function BankAccountLines({account}: {account: TransferBankAccount}): ReactNode {
  const small = captionTextStyle12(kitGreyText)
  return (
    <>
      <View style={styles.logo}>
        <NetworkImage url={account.logo} placeholder="lib/assets/generic_bank.png" fit="contain" style={styles.image} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
          {nameOfBankAccount(account)}
        </Text>
        <Text style={small}>{shortBankAccount(account)}</Text>
        <Text style={small}>{account.banco}</Text>
      </View>
    </>
  )
}

/**
 * In a style list the later entry wins, so "filled" widens the gap of "tile" from 10 to 12.
 * "framed" sets no padding on the left, above or below, because "choice" brings its own and thus
 * makes the whole area up to the border tappable. The flex of "texts" takes the width that the
 * logo leaves, within which a long name is cut to one line.
 */
const styles = StyleSheet.create({
  tile: {flexDirection: 'row', alignItems: 'center', columnGap: 10, borderRadius: 18},
  filled: {columnGap: 12, paddingHorizontal: 16, paddingVertical: 14, backgroundColor: kitBannerBlue},
  framed: {paddingRight: 14, borderWidth: 1, borderColor: kitOptionBorder},
  choice: {flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingLeft: 16, paddingVertical: 14},
  logo: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  image: {width: 32, height: 32},
  texts: {flex: 1, rowGap: 4},
})
