import {observer} from 'mobx-react-lite'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {AmountField} from '@/design/fields/AmountField'
import {kitBannerBlue, kitErrorRed, kitGreyText, kitNavyText} from '@/design/palette'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {pesos as inPesos} from '@/values/thousands'
import type {WalletAccount} from '../walletData'

type AmountEntryProps = {
  /** Which the money leaves, or comes into. */
  account?: WalletAccount
  pesos: number
  onChange: (pesos: number) => void
  digits: number
  /** Why so much is not possible. */
  complaint: string
  /** Stands there as long as nothing is wrong. */
  hint?: string
}

/** Takes an amount, below what is in the account. */
export const AmountEntry = observer(function AmountEntry(props: AmountEntryProps) {
  const {account, pesos, onChange, digits, complaint, hint = 'Ingresa un monto'} = props
  return (
    <>
      <View style={styles.pill}>
        <Text style={bodyTextStyle14(kitGreyText)}>
          {'Saldo disponible '}
          <Text style={mediumTextStyle(kitNavyText)}>{account?.cuentaId ? inPesos(account.cuentaSaldo) : '—'}</Text>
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
