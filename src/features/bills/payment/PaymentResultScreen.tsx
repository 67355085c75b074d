/*
 * Shows the outcome of a payment attempt, which may differ from bill to bill. The results come in
 * through the route and are sorted by outcome; from the groups follow the icon, the notices, the
 * sections and the place that the bottom button leads to. Each section draws its bills as cards,
 * and those with a final outcome open a detail page. The screen does not ask for outcomes again,
 * so a bill in process stays so here.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Badge} from '@/design/notices/Badge'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {
  kitBlue,
  kitCardBorder,
  kitDoneGreen,
  kitErrorRed,
  kitGreyText,
  kitNavyText,
  kitWhite,
  warningText,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {useFlow} from '@/session/useFlow'
import type {TrxHistoryStatus} from '@/values/enumerations'
import {logHomeScreenView, tagBillsButton} from '../billEvents'
import {returnToBillPaymentHome} from '../openBillPayment'
import {Amount, InfoNotice, SectionTitle} from '../parts'
import {checkout} from './CheckoutStore'
import {titleOf, type PaymentResult} from './payBills'
import {PaymentStatusIcon} from './PaymentStatusIcon'

type Props = {route: {params: {results: PaymentResult[]}}}

/** Shows for each bill whether it was paid. */
export function PaymentResultScreen({route: {params}}: Props) {
  const {results} = params
  // For the details, which name the payment method.
  useFlow(checkout)
  // Picks the results with one outcome, in their original order. The flags below, the notices and
  // the sections all use it, so they agree on the grouping.
  const of = (outcome: TrxHistoryStatus) => results.filter(result => result.outcome === outcome)
  // True only if every result is 'ok'. A single bill in process is enough to make it false, and an
  // empty list makes it true, as 0 equals 0.
  const isPaid = of('ok').length === results.length
  // One refusal is enough for the error icon, even beside paid bills. Without refusals, a bill in
  // process gives the processing icon.
  const isRefused = of('nok').length > 0
  // Refusals beside other outcomes. One refused and one paid bill make this true, so both sections
  // use the plural wording though each holds one card. One paid and one in process leave it false,
  // and each section keeps the singular.
  const isMixed = isRefused && of('nok').length < results.length
  // The screen has no back control and its onBack does nothing, so the way back runs through this
  // button. Any bill in process leads to the history, where its end can be followed; otherwise the
  // accounts open. The two events are sent only if everything was paid.
  const leave = () => {
    returnToBillPaymentHome(of('processing').length ? 'history' : 'accounts')
    if (!isPaid) return
    logHomeScreenView()
    tagBillsButton('pagCueTx', 'pagCueTx_pagoFinalizado_boton_pagarOtraCuenta')
  }
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      bottom={
        <OrvelButton label={isPaid ? 'Ir a Pago de cuentas' : 'Volver a Pago de cuentas'} wide onPressed={leave} />
      }
      contentStyle={styles.page}
    >
      <PaymentStatusIcon kind={isPaid ? 'success' : isRefused ? 'error' : 'processing'} />
      <Heading size={24} style={styles.centred}>
        {titleOf(results)}
      </Heading>
      {isPaid && <InfoNotice text="Los pagos pueden tardar en verse reflejados en los comercios" />}
      {of('processing').length > 0 && (
        <InfoNotice text="Aún no sabemos si se completó todo. Revisa Últimos movimientos antes de pagar otra vez." />
      )}
      {sections.map(([outcome, tags, color]) => (
        <ResultSection
          key={outcome}
          results={of(outcome)}
          isOne={!isMixed && of(outcome).length < 2}
          tags={tags}
          color={color}
        />
      ))}
    </Screen>
  )
}

/**
 * The order here is the order on the screen: refusals first, then bills in process, then paid
 * ones. Each outcome has a singular and a plural tag, although "En proceso" reads the same in
 * both.
 */
const sections: [TrxHistoryStatus, tags: [one: string, several: string], color: string][] = [
  ['nok', ['No pagada', 'No pagadas'], kitErrorRed],
  ['processing', ['En proceso', 'En proceso'], warningText],
  ['ok', ['Pagada', 'Pagadas'], kitDoneGreen],
]

type ResultSectionProps = {results: PaymentResult[]; isOne: boolean; tags: [string, string]; color: string}

/**
 * Draws one outcome's group. Index keys are enough because the results come from the route params
 * and are not reordered here.
 */
function ResultSection({results, isOne, tags, color}: ResultSectionProps) {
  // The screen maps over all three outcomes without checking them, so an empty group must remove
  // itself, heading included.
  if (!results.length) return null
  return (
    <View style={styles.section}>
      <SectionTitle
        text={isOne ? 'Cuenta' : 'Cuentas'}
        end={<Badge text={isOne ? tags[0] : tags[1]} color={color} />}
      />
      {results.map((result, index) => (
        <PaymentResultCard key={index} result={result} />
      ))}
    </View>
  )
}

/**
 * The message appears in grey for a bill in process and in red for a refused one. A paid bill
 * shows none, even if the result carries one.
 */
function PaymentResultCard({result}: {result: PaymentResult}) {
  const {voucher, dueDate, debtType, outcome, userMessage} = result
  const small = captionTextStyle12(kitGreyText)
  const content = (
    <>
      <View style={styles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>{voucher.comercio}</Text>
        {!!voucher.alias && <Text style={small}>{voucher.alias}</Text>}
        {!!dueDate && <Text style={small}>{dueDate}</Text>}
        {outcome === 'processing' && !!userMessage && <Text style={small}>{userMessage}</Text>}
        {outcome === 'nok' && !!userMessage && <Text style={captionTextStyle12(kitErrorRed)}>{userMessage}</Text>}
      </View>
      <Amount pesos={voucher.monto} caption={debtType} />
    </>
  )
  // A payment in process has no receipt yet.
  if (outcome === 'processing') return <View style={styles.card}>{content}</View>
  // Paid and refused bills both open the detail page, which receives the whole result and so needs
  // no lookup.
  return (
    <Tap onPress={() => openRoute('/cuentas/resultado/detalle', {result})} reach={0} style={styles.card}>
      {content}
      <Picture name="chevron-right.svg" width={20} height={20} color={kitBlue} />
    </Tap>
  )
}

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', paddingTop: 40, rowGap: 20},
  centred: {textAlign: 'center'},
  section: {alignSelf: 'stretch', rowGap: 8, marginTop: 8},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  texts: {flex: 1, rowGap: 2},
})
