import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {titleTextStyle24} from '@/design/text'
import {pesos} from '@/values/thousands'
import {balanceVisibility} from './BalanceVisibility'

/** Shows the balance, or an icon while it is hidden. */
export const WalletBalanceAmount = observer(function WalletBalanceAmount({balance}: {balance?: number}) {
  const {isShown, toggle} = balanceVisibility()
  const style = titleTextStyle24(kitNavyText)
  return (
    <View style={styles.row}>
      {isShown ? (
        <Text style={style}>{balance === undefined ? '—' : pesos(balance)}</Text>
      ) : (
        <Tap onPress={toggle} forFingersOnly style={styles.row}>
          <Text style={style}>$</Text>
          <Picture name="lib/assets/hidden_balance_icon.png" height={24} color={kitNavyText} />
        </Tap>
      )}
      <Tap onPress={toggle} label={isShown ? 'Ocultar saldo' : 'Mostrar saldo'}>
        <Picture
          name={isShown ? 'open_eye_icon.svg' : 'closed_eye_icon.svg'}
          width={24}
          height={24}
          color={kitNavyText}
        />
      </Tap>
    </View>
  )
})

const styles = StyleSheet.create({
  // Does not shrink, so that the amount is never cut off.
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 7, flexShrink: 0},
})
