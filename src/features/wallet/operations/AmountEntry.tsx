import {observer} from 'mobx-react-lite'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {AmountField} from '@/design/fields/AmountField'
import {kitBannerBlue, kitErrorRed, kitGreyText, kitNavyText} from '@/design/palette'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {pesos as inPesos} from '@/values/thousands'
import {requestPinIfExpired} from '@/features/pin'
import {WalletAge} from '../home/WalletAge'
import {useFreshBalance} from '../useFreshBalance'
import type {WalletAccount} from '../walletData'
import {reloadBalances} from '../WalletStore'

type AmountEntryProps = {
  /** The account whose balance is shown. */
  account?: WalletAccount
  pesos: number
  onChange: (pesos: number) => void
  digits: number
  /** Shown in red when the amount is not possible. */
  complaint: string
  /** Shown while there is no complaint. */
  hint?: string
}

/** Field for an amount, with the account's balance above it. */
export const AmountEntry = observer(function AmountEntry(props: AmountEntryProps) {
  const {account, pesos, onChange, digits, complaint, hint = 'Ingresa un monto'} = props
  useFreshBalance()
  return (
    <>
      <WalletAge load={reloadWithPin} />
      <View style={styles.pill}>
        <Text style={bodyTextStyle14(kitGreyText)}>
          {'Saldo disponible '}
          <Text style={mediumTextStyle(kitNavyText)}>{account ? inPesos(account.cuentaSaldo) : '—'}</Text>
        </Text>
      </View>
      <View style={styles.amount}>
        <AmountField
          pesos={pesos}
          onChange={onChange}
          digits={digits}
          isWrong={!!complaint}
          autoFocus
          onSubmit={Keyboard.dismiss}
        />
        <Text
          role={complaint ? 'alert' : undefined}
          style={[bodyTextStyle14(complaint ? kitErrorRed : kitGreyText), styles.hint]}
        >
          {complaint || hint}
        </Text>
      </View>
    </>
  )
})

/** A user who cancels the PIN keeps the amount. */
const reloadWithPin = async () => (await requestPinIfExpired()).pinStatus === 'valid' && reloadBalances()

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 20,
    backgroundColor: kitBannerBlue,
  },
  amount: {rowGap: 4},
  hint: {minHeight: 20, textAlign: 'center'},
})
