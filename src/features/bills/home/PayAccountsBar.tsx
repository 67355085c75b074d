import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitNavyText} from '@/design/palette'
import {PopInAmountText} from '@/design/purchases/PopInAmountText'
import {bodyTextStyle14} from '@/design/text'
import {pesos} from '@/values/thousands'
import {bills} from '../BillsStore'
import {countOfAccounts} from '../parts'

type PayAccountsBarProps = {
  /** Disables the button, for example while debts are being updated. */
  isBlocked?: boolean
  onPay: () => unknown
}

/** The number and total of the selected accounts, and the button to the checkout. */
export const PayAccountsBar = observer(function PayAccountsBar({isBlocked = false, onPay}: PayAccountsBarProps) {
  const {accountsToPay, selectedTotal} = bills()
  const canPay = accountsToPay.length > 0 && !isBlocked
  return (
    <View style={styles.bar}>
      {canPay && (
        <View style={styles.row}>
          <Text
            style={[bodyTextStyle14(kitNavyText), styles.text]}
          >{`Pagarás ${countOfAccounts(accountsToPay.length)}`}</Text>
          <PopInAmountText text={pesos(selectedTotal)} startScale={1.25} size={14} />
        </View>
      )}
      <OrvelButton label="Ir a pagar" wide onPressed={canPay ? onPay : null} />
    </View>
  )
})

const styles = StyleSheet.create({
  bar: {rowGap: 12},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  text: {flex: 1},
})
