import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitGreyText, kitNavyText} from '../../../design/palette'
import {buildTextStyle} from '../../../design/text'
import {pesos} from '../../../values/thousands'
import {wallet} from '../WalletStore'

/** What is in the chosen account, where an amount is typed. */
export const WalletBalancePill = observer(function WalletBalancePill() {
  return (
    <View style={styles.pill}>
      <Text style={buildTextStyle({color: kitGreyText, size: 14})}>
        {'Saldo disponible '}
        <Text style={buildTextStyle({color: kitNavyText, size: 14, weight: 500})}>
          {pesos(wallet().account.cuentaSaldo)}
        </Text>
      </Text>
    </View>
  )
})

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 20,
    backgroundColor: kitBannerBlue,
  },
})
