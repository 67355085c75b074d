/*
 * Shows a priced transfer and starts its payment from the button at the bottom. The route's
 * parameters are only the starting point: each render lays the store's latest recipient and the
 * last completed price over them, and the merged `checkout` feeds both the tile and
 * `startTransferPayment`. The price is refreshed by a timer and through `useReturn`, and comes
 * back by way of the shared send-money flow and an effect. The amount on the button and the amount
 * handed to the payment therefore come from the same object.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {useReturn} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite, paleGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {Unfolding} from '@/design/motion/Unfolding'
import {useBusyGuard} from '@/design/useBusyGuard'
import {useFlow} from '@/session/useFlow'
import {pesos} from '@/values/thousands'
import {CheckoutHeading, WalletMethodTile} from '@/features/payments'
import {parseAmountText} from '../amounts'
import {amountIn, Flag, fullName, InfoLine} from '../parts'
import {fieldKeys} from '../recipients/RecipientForm'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'
import {transferMethod} from './continueToCheckout'
import {startTransferPayment, type TransferCheckout} from './startTransferPayment'

/**
 * Being an `observer`, the page renders again when the recipient in the store or the flow's quote
 * changes.
 */
export const TransferCheckoutScreen = observer(function TransferCheckoutScreen({
  route,
}: {
  route: {params: TransferCheckout}
}) {
  const money = useFlow(sendMoney)
  // A local copy of the price, so that the page still has amounts to show while the flow's `quote`
  // is of a kind other than `completed`.
  const [simulation, setSimulation] = useState(route.params.simulation)
  const {latestOf, savedRecipients} = remittances()
  useReturn(savedRecipients.load)
  // The order matters: `recipient` and `simulation` come after the spread and so replace the
  // route's older values. The option stays the one from the route.
  const checkout = {...route.params, recipient: latestOf(route.params.recipient), simulation}
  const {option} = checkout
  const {quote, freshenQuote} = money
  useEffect(() => {
    if (quote.kind === 'completed') setSimulation(quote.simulation)
  }, [quote])
  useReturn(freshenQuote)
  useEffect(() => {
    // Desktop users may leave the page open, and a price is valid for 15 minutes.
    const timer = setInterval(freshenQuote, 60_000)
    // Without this, the timer would go on asking for prices after the page is gone, and a new
    // `freshenQuote` would add a second timer beside the first.
    return () => clearInterval(timer)
  }, [freshenQuote])
  // The function closes over the `checkout` of this render, so a tap pays what is on show,
  // including a recipient corrected in the meantime.
  const pay = useBusyGuard(() => startTransferPayment(checkout, money))
  // The amount arrives as text with thousands separators, such as "60.000". It is parsed once and
  // then formatted for the button and the total, which read "$60.000"; the wallet tile gets the
  // parsed value.
  const pesosToPay = parseAmountText(simulation.monto)
  const total = pesos(pesosToPay)
  // Without a wallet among the user's payment methods the section is left out. The pay button
  // remains, since `startTransferPayment` loads the methods itself when none is known.
  const wallet = transferMethod()
  return (
    <Screen
      title="Detalle de compra"
      background={paleGround}
      bottom={<OrvelButton label={`Pagar ${total}`} wide onPressed={pay} />}
      contentStyle={styles.page}
    >
      <Section title="Tu transferencia">
        <TransferTile {...checkout} />
        <View style={styles.delivery}>
          <InfoLine text={option.sla_label} size={12} icon="delivery_time" />
        </View>
      </Section>
      {wallet && (
        <Section title="Método de pago">
          <WalletMethodTile method={wallet} payee="moneyAbroad" isChosen onPress={() => {}} pesos={pesosToPay} />
        </Section>
      )}
      <Section title="Resumen transferencia">
        <View style={[styles.card, styles.rows]}>
          <DetailRow isPlain label="Cantidad a convertir" value={`$${simulation.cantidad_a_convertir}`} />
          <DetailRow isPlain label="Comisión de envío" value={amountIn('', simulation.comision)} />
          <View style={styles.line} />
          <DetailRow isPlain label="Total" value={total} isStrong />
        </View>
      </Section>
    </Screen>
  )
})

const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <View>
    <CheckoutHeading title={title} />
    {children}
  </View>
)

/** The recipient. Expands to show the received amount and the exchange rate. */
function TransferTile({simulation, recipient, option}: TransferCheckout) {
  // Closing needs a state of its own: a tap on an open tile sets `closing`, which keeps the
  // details mounted with `isOpen` false while `Unfolding` folds them. Its `onClosed` then sets
  // `closed`, and they are removed. Going straight to `closed` would cut the movement off. A tap
  // during `closing` opens the tile again.
  const [state, setState] = useState<'closed' | 'open' | 'closing'>('closed')
  const isOpen = state === 'open'
  const {monto_recibe, moneda_destino, tipo_cambio} = simulation
  // For example, "230" and "PEN" give "$230 PEN". The closed tile shows this under the name; the
  // open one shows only the currency there, because the details repeat the amount.
  const received = `$${monto_recibe} ${moneda_destino}`
  // Stays `undefined` when the bank answers hold no account field. The row is then left out, as it
  // is for a cash pickup even if an account number is stored.
  const account = recipient.datos_formulario.bancario.find(({key}) => key === fieldKeys.account)?.value
  return (
    <View style={styles.card}>
      <Tap onPress={() => setState(isOpen ? 'closing' : 'open')} expanded={isOpen} reach={0} style={styles.tile}>
        <Flag url={option.logo} size={32} />
        <View style={styles.texts}>
          <Text
            style={subtitleTextStyle({color: kitNavyText})}
          >{`Envío a ${fullName(recipient.nombre_destinatario, recipient.apellido_destinatario)}`}</Text>
          <Text style={bodyTextStyle14(kitGreyText)}>{isOpen ? moneda_destino : received}</Text>
        </View>
        <Picture name={isOpen ? 'chevron_up' : 'chevron_down'} width={20} height={20} />
      </Tap>
      {state !== 'closed' && (
        <Unfolding isOpen={isOpen} ms={200} onClosed={() => setState('closed')}>
          <View style={styles.details}>
            <DetailRow isPlain label="Tu destinatario recibe" value={received} />
            <DetailRow isPlain label="Tipo de cambio" value={`$1 ${moneda_destino} = ${tipo_cambio} CLP`} />
            {!!account && option.modalidad_destino !== 'cashPickup' && (
              <DetailRow isPlain label="Cuenta corriente" value={account} />
            )}
          </View>
        </Unfolding>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 24},
  delivery: {marginTop: 8},
  card: {borderRadius: 16, backgroundColor: kitWhite},
  tile: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 16},
  texts: {flex: 1, rowGap: 2},
  details: {rowGap: 12, paddingHorizontal: 16, paddingBottom: 16},
  rows: {rowGap: 12, padding: 16},
  line: {height: 1, backgroundColor: kitCardBorder},
})
