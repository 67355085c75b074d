/*
 * Stops the user before the checkout when some of the chosen accounts were paid recently, and lets
 * them select those again. The route brings account ids, and the accounts themselves are read from
 * the bills store, so a selection made on a card reaches the bar at the bottom through the store.
 * From there startCheckout gets the accounts to pay, with hasBeenTold to say that this notice has
 * been shown.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Badge} from '@/design/notices/Badge'
import {kitGreyText, warningText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {bills} from '../BillsStore'
import {AccountCard} from '../home/AccountCard'
import {PayAccountsBar} from '../home/PayAccountsBar'
import {SectionTitle} from '../parts'
import {PaymentStatusIcon} from './PaymentStatusIcon'
import {startCheckout} from './startCheckout'

type Props = {route: {params: {accountIds: string[]}}}

export const RecentlyPaidNoticeScreen = observer(function RecentlyPaidNoticeScreen({route: {params}}: Props) {
  // Follows the store's order, not that of the ids. Ids without an account in the store are
  // skipped, and accounts that are not loaded yet give an empty list.
  const accounts = (bills().accounts ?? []).filter(({userAccountId}) => params.accountIds.includes(userAccountId))
  const recent = accounts.filter(({isPaidRecently}) => isPaidRecently)
  const others = accounts.filter(({isPaidRecently}) => !isPaidRecently)
  // Independent of the two groups above: with one recent account and two others marked to pay,
  // this holds two, and selecting the recent one makes it three.
  const toPay = accounts.filter(({isToPay}) => isToPay)
  return (
    <Screen
      title="Proceso de pago"
      bottom={<PayAccountsBar accounts={toPay} onPay={() => startCheckout(toPay, {hasBeenTold: true})} />}
      contentStyle={styles.page}
    >
      <PaymentStatusIcon kind="warning" />
      <Heading size={24} style={styles.centred}>
        Ya pagaste recientemente una o más cuentas
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        Si deseas incluirlas en el pago, vuelve a seleccionarlas manualmente
      </Text>
      <View style={styles.group}>
        <SectionTitle text="Cuentas" end={<Badge text="Pagadas recientemente" color={warningText} />} />
        {recent.map(account => (
          <AccountCard key={account.userAccountId} account={account} onSelect={account.select} />
        ))}
      </View>
      {others.length > 0 && (
        <View style={styles.group}>
          <SectionTitle text="Cuentas a pagar" />
          {others.map(account => (
            <AccountCard key={account.userAccountId} account={account} hasCheckBox />
          ))}
        </View>
      )}
    </Screen>
  )
})

const styles = StyleSheet.create({
  page: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  group: {alignSelf: 'stretch', marginTop: 8, rowGap: 8},
})
