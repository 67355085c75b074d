/*
 * Draws the checkout for the bills being paid: a folding list of accounts, the payment methods and
 * a fee summary, above the button that pays. The parts share one checkout store, which the screen
 * gets from useFlow and hands down. They are observers, so a method picked in the middle section
 * reaches the summary and the button through the store, without callbacks between them. Paying
 * passes that same store to payAccounts.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {Retry} from '@/design/notices/Retry'
import {kitBlue, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {Unfolding} from '@/design/motion/Unfolding'
import {useBusyGuard} from '@/design/useBusyGuard'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {useFlow} from '@/session/useFlow'
import {pesos} from '@/values/thousands'
import {CheckoutHeading, CheckoutSummary, type SummaryRow} from '@/features/payments'
import {tagBills} from '../billEvents'
import {bills} from '../BillsStore'
import {Amount, countOfAccounts} from '../parts'
import type {UserAccount} from '../UserAccount'
import {checkout, type CheckoutStore} from './CheckoutStore'
import {payAccounts} from './payBills'
import {formatFeePercent, PaymentMethodSection} from './PaymentMethodSection'

/** The checkout. */
export const PaymentDetailScreen = observer(function PaymentDetailScreen() {
  const store = useFlow(checkout)
  // Without canPay the button gets null instead of a handler. The label is decided separately by
  // amount: zero or undefined gives a plain "Pagar", anything else adds the sum.
  const {amount, canPay} = store
  const pay = useBusyGuard(() => payAccounts(store))
  return (
    <Screen
      title="Detalle de pago"
      background={kitSurfaceBlue}
      bottom={<OrvelButton label={amount ? `Pagar ${pesos(amount)}` : 'Pagar'} wide onPressed={canPay ? pay : null} />}
      contentStyle={styles.page}
    >
      <View>
        <CheckoutHeading title="Tus productos" />
        <PayingAccountsCard accounts={store.accounts} />
      </View>
      <PaymentMethodSection store={store} />
      <FeeSummaryCard store={store} />
    </Screen>
  )
})

/**
 * Lists what is being paid. With no accounts left it turns into a plain message: the tap handler,
 * the count and the chevron all go, so an empty list can't be unfolded.
 */
const PayingAccountsCard = observer(function PayingAccountsCard({accounts}: {accounts: UserAccount[]}) {
  // Three states, because folding takes time: 'closing' keeps the rows mounted while Unfolding
  // runs its 200 ms, and onClosed then moves on to 'closed', which removes them. With a plain
  // boolean the rows would vanish before the motion could show.
  const [state, setState] = useState<'closed' | 'open' | 'closing'>('closed')
  const isOpen = state === 'open'
  // By another checkout, while this one was open.
  const isPaid = !accounts.length
  // A tap goes from closed to open, from open to closing, and from closing back to open, so a list
  // that is still folding can be reopened. The event is tagged for folding as well as unfolding.
  const toggle = () => {
    setState(isOpen ? 'closing' : 'open')
    tagBills('card_clic', 'pagCueTx', 'pagCueTx_card_clic_verCuentas', 22)
  }
  return (
    <View style={styles.card}>
      <Tap onPress={isPaid ? null : toggle} expanded={isOpen} reach={0} style={styles.head}>
        <Picture name="icon-producto.svg" width={40} height={40} />
        <View style={styles.texts}>
          <Text style={subtitleTextStyle({color: kitNavyText})}>
            {isPaid ? 'Ya pagaste estas cuentas' : 'Estás pagando'}
          </Text>
          {!isPaid && <Text style={captionTextStyle12(kitGreyText)}>{countOfAccounts(accounts.length)}</Text>}
        </View>
        {!isPaid && (
          <Picture name={isOpen ? 'chevron-up.svg' : 'chevron-down.svg'} width={20} height={20} color={kitBlue} />
        )}
      </Tap>
      {state !== 'closed' && (
        <Unfolding isOpen={isOpen} ms={200} onClosed={() => setState('closed')}>
          <View style={styles.accounts}>
            {accounts.map(({userAccountId, accountName, selectedDebtExpirationDate, monto, debtType}) => (
              <View key={userAccountId} style={styles.account}>
                <View style={styles.texts}>
                  <Text numberOfLines={1} style={bodyTextStyle14(kitNavyText)}>
                    {accountName}
                  </Text>
                  {!!selectedDebtExpirationDate && (
                    <Text style={captionTextStyle12(kitGreyText)}>{selectedDebtExpirationDate}</Text>
                  )}
                </View>
                <Amount pesos={monto} caption={debtType} />
              </View>
            ))}
          </View>
        </Unfolding>
      )}
    </View>
  )
})

/**
 * Builds the summary from the store's figures and does no sums of its own. The total row is the
 * store's amount, the same value that the pay button shows, so the two can't differ.
 */
const FeeSummaryCard = observer(function FeeSummaryCard({store}: {store: CheckoutStore}) {
  const {subtotal, totals, amount, fee, isWallet} = store
  const {cardProcessorAsMethod, serviceFee, discountLineText} = servicesPayRemoteSettings
  // Without a fee or totals there is nothing reliable to list, so a retry takes the place of the
  // whole summary. It reloads the accounts, not the fee alone.
  if (!fee || !totals) {
    return (
      <Retry
        title="No pudimos cargar la tarifa de servicio"
        text="Inténtalo nuevamente para pagar."
        onPress={() => bills().refreshAccounts()}
      />
    )
  }
  const rows: SummaryRow[] = [{label: 'Subtotal', pesos: subtotal}]
  // Both settings must be on for the fee and discount rows; otherwise just the subtotal and the
  // total appear. With both on, a subtotal of 10000, a fee of 150 and a card discount of 100 give
  // four rows, the total last. A comision_base of 15 is labelled "1.5%".
  if (cardProcessorAsMethod && serviceFee) {
    rows.push({label: `Tarifa de servicio (${formatFeePercent(fee)})`, pesos: totals.fee})
    // The wallet gets its discount row even when the discount is zero. Other methods get one only
    // for a discount above zero.
    if (isWallet) rows.push({label: 'Descuento Orvel Pay', pesos: totals.discount, kind: 'discount'})
    else if (totals.discount > 0) {
      // An empty remote text falls back to the built-in label too, because || is used and not ??.
      const label = discountLineText || 'Dscto. promoción tarifa de servicio'
      rows.push({label, pesos: totals.discount, kind: 'discount'})
    }
  }
  return <CheckoutSummary rows={[...rows, {label: 'Total', pesos: amount, kind: 'total'}]} />
})

const styles = StyleSheet.create({
  page: {rowGap: 28},
  card: {borderRadius: 16, backgroundColor: kitWhite},
  head: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 16},
  texts: {flex: 1, rowGap: 2},
  accounts: {rowGap: 16, paddingHorizontal: 16, paddingBottom: 16},
  account: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
})
