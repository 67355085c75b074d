/*
 * Shows the wallet's peso balance, dollar balance and exchange rate side by side. The values come
 * from the shared wallet store, and the observer redraws the row as they change. Only the rate can
 * be tapped; the parent decides what its explanation does.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, mediumTextStyle} from '@/design/text'
import {hundredths, pesos} from '@/values/thousands'
import {formatAmountWithDecimals} from '../../movements/cardViews'
import {useFreshBalance} from '../../useFreshBalance'
import {wallet} from '../../WalletStore'

/** The balance in pesos and in dollars, with the exchange rate. */
export const WalletBalancesRow = observer(function WalletBalancesRow({onExplain}: {onExplain: () => unknown}) {
  useFreshBalance()
  const {home, personalAccount} = wallet()
  // With no account yet, the empty object leaves both balances undefined, which is what the dash
  // below stands for.
  const {cuentaSaldo, cuentaSaldoDolares: dollars} = personalAccount ?? {}
  // A missing home or rate becomes 0 and is formatted as an amount, not shown as a dash.
  const rate = home?.configuracion.tipoCambio ?? 0
  // The balances are compared with undefined rather than tested for truth, so a real balance of 0
  // is printed as an amount and not as '—'.
  return (
    <View style={styles.row}>
      <Balance
        icon="wallet_orvel_pay_cl.svg"
        label="Saldo en pesos"
        value={cuentaSaldo === undefined ? '—' : pesos(cuentaSaldo)}
      />
      <Balance
        icon="wallet_orvel_pay_us.svg"
        label="Saldo en USD"
        value={dollars === undefined ? '—' : `$${hundredths(dollars)}`}
      />
      <Picture name="wallet_swap.svg" width={16} height={16} />
      <Tap onPress={onExplain} reach={0}>
        <Balance
          icon="wallet_orvel_pay.svg"
          label="Cambio"
          value={`$${formatAmountWithDecimals(String(rate))}`}
          hasMore
        />
      </Tap>
    </View>
  )
})

/**
 * hasMore only adds the info icon; the press itself comes from the Tap that the row puts around
 * the item.
 */
type BalanceProps = {icon: string; label: string; value: string; hasMore?: boolean}

const Balance = ({icon, label, value, hasMore}: BalanceProps) => (
  <View style={styles.balance}>
    <Picture name={icon} width={24} height={16} />
    <View style={styles.label}>
      <Text style={buildTextStyle({color: kitGreyText, size: 10})}>{label}</Text>
      {hasMore && <Picture name="wallet_info_icon.svg" width={12} height={12} />}
    </View>
    <Text style={mediumTextStyle(kitNavyText)}>{value}</Text>
  </View>
)

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 4},
  balance: {rowGap: 2},
  label: {flexDirection: 'row', alignItems: 'center', columnGap: 4},
})
