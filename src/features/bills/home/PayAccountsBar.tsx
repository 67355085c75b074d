/*
 * Sums up the accounts it is given and offers to pay them; it holds no state, and the caller
 * decides what is selected, when paying is blocked and what the button does.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitNavyText} from '@/design/palette'
import {PopInAmountText} from '@/design/purchases/PopInAmountText'
import {bodyTextStyle14} from '@/design/text'
import {pesos} from '@/values/thousands'
import {countOfAccounts} from '../parts'
import {totalOf, type UserAccount} from '../UserAccount'

type PayAccountsBarProps = {
  /** The selected accounts. */
  accounts: UserAccount[]
  /** Disables the button, for example while debts are being updated. */
  isBlocked?: boolean
  onPay: () => unknown
}

/** The number and total of the selected accounts, and the button to the checkout. */
export const PayAccountsBar = observer(function PayAccountsBar({
  accounts,
  isBlocked = false,
  onPay,
}: PayAccountsBarProps) {
  // One condition governs both parts, so that no total is shown next to a button that can't be
  // pressed. With three accounts and isBlocked, the row disappears and the button gets null as its
  // handler.
  const canPay = accounts.length > 0 && !isBlocked
  return (
    <View style={styles.bar}>
      {canPay && (
        <View style={styles.row}>
          <Text
            style={[bodyTextStyle14(kitNavyText), styles.text]}
          >{`Pagarás ${countOfAccounts(accounts.length)}`}</Text>
          <PopInAmountText text={pesos(totalOf(accounts))} startScale={1.25} size={14} />
        </View>
      )}
      <OrvelButton label="Ir a pagar" wide onPressed={canPay ? onPay : null} />
    </View>
  )
})

/**
 * The text takes the free width and so pushes the amount to the right edge.
 */
const styles = StyleSheet.create({
  bar: {rowGap: 12},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  text: {flex: 1},
})
