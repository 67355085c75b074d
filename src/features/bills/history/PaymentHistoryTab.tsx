import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {ListEnd, useOlder} from '@/design/lists/ListEnd'
import {Loaded} from '@/design/loading/Loaded'
import {openRoute} from '@/design/navigation'
import {OrvelLoader} from '@/design/OrvelLoader'
import {
  kitCardBorder,
  kitDisabledFill,
  kitDisabledText,
  kitGreyText,
  kitNavy,
  kitNavyText,
  kitSurfaceBlue,
  markAmber,
  warningGround,
} from '@/design/palette'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Tap} from '@/design/Tap'
import {
  bodyTextStyle14,
  captionTextStyle12,
  mediumTextStyle,
  mediumTextStyle12,
  titleTextStyle24,
  struckThrough,
} from '@/design/text'
import {formatDateEsCl} from '@/values/dates'
import {capitaliseWords} from '@/values/words'
import type {TrxHistoryStatus} from '@/values/enumerations'
import type {HistoryItem} from '../billRecords'
import {bills} from '../BillsStore'
import {pesosOrDash} from '@/values/thousands'
import {CompanyLogo, EmptyTab} from '../parts'
import {groupHistoryByDay, isInMonth, sumOfMonth} from './historyGroups'

/** Past payments, grouped by day. */
export const PaymentHistoryTab = observer(function PaymentHistoryTab() {
  const {payments, olderPayments} = bills()
  const older = useOlder(olderPayments)
  // After a link to one of the searches, only the accounts have been loaded.
  useEffect(() => void payments.need(), [payments])
  return (
    <PullToRefresh {...older} onRefresh={payments.load} contentContainerStyle={styles.page}>
      <Loaded
        of={payments}
        title="Tenemos problemas para mostrar tus movimientos"
        text="Por favor, inténtalo más tarde"
      >
        {history => (history.length ? <Payments history={history} /> : <NoPayments />)}
      </Loaded>
    </PullToRefresh>
  )
})

const NoPayments = () => (
  <EmptyTab
    picture="empty-account.svg"
    title="Aún no haces un pago de cuentas "
    text="Comienza inscribiendo una cuenta"
    button="Agregar cuenta"
    onPress={() => openRoute('/cuentas/buscar')}
  />
)

const Payments = ({history}: {history: HistoryItem[]}) => (
  <>
    <MonthSummaryCard history={history} />
    {groupHistoryByDay(history).map(({day, entries}) => (
      <View key={day} style={styles.group}>
        <View style={styles.day}>
          <Text style={mediumTextStyle12(kitGreyText)}>{day}</Text>
        </View>
        {entries.map(payment => (
          <PaymentHistoryRow key={payment.transactionId} payment={payment} />
        ))}
      </View>
    ))}
    <ListEnd of={bills().olderPayments} nothing="Por el momento no tienes más pagos" />
  </>
)

const MonthSummaryCard = observer(function MonthSummaryCard({history}: {history: HistoryItem[]}) {
  const {payments, olderPayments} = bills()
  // The time of the last response decides which month is shown. A user who returns in a new month sees that one.
  const now = payments.answeredAt!
  const isWhole = olderPayments.value === 'none' || !isInMonth(history.at(-1)!, now)
  const isWanted = !isWhole && !olderPayments.isLoading && !olderPayments.hasFailed
  useEffect(() => {
    // Scrolling to the end of the list may have started the same request since the last render.
    if (isWanted && !olderPayments.isLoading) void olderPayments.load()
  }, [isWanted, olderPayments])
  // The end of the list already shows the error with a button to retry.
  if (!isWhole && olderPayments.hasFailed) return null
  const {spent, count} = sumOfMonth(history, now, bills().unreadUntil)
  const figure = titleTextStyle24(kitNavy)
  const caption = bodyTextStyle14(kitNavyText)
  return (
    <View style={styles.summary}>
      <Text
        style={bodyTextStyle14(kitGreyText)}
      >{`Cuentas de ${capitaliseWords(formatDateEsCl(now, {pattern: 'MMMM'}))}`}</Text>
      {isWhole ? (
        <View style={styles.figures}>
          <View>
            <Text style={figure}>{pesosOrDash(spent)}</Text>
            <Text style={caption}>Gastado</Text>
          </View>
          <View>
            <Text style={figure}>{count ?? '—'}</Text>
            <Text style={caption}>{count === 1 ? 'Cuenta' : 'Cuentas'}</Text>
          </View>
        </View>
      ) : (
        <View style={styles.sumLoader}>
          <OrvelLoader size={35} />
        </View>
      )}
    </View>
  )
})

const tags: Record<TrxHistoryStatus, [text: string, color: string, ground: string, icon: string] | undefined> = {
  ok: undefined,
  processing: ['En proceso', markAmber, warningGround, 'yellow-time-circle.svg'],
  nok: ['Anulado', kitDisabledText, kitDisabledFill, 'gray-close-circle.svg'],
}

/** For example "5 de Marzo". */
const formatPaymentDay = (day: Date) => `${day.getDate()} de ${capitaliseWords(formatDateEsCl(day, {pattern: 'MMMM'}))}`

const PaymentHistoryRow = observer(function PaymentHistoryRow({payment}: {payment: HistoryItem}) {
  const {agreementId, name, date, amount, state} = payment
  const logo = bills().logoUrlOfAgreement(agreementId)
  const tag = tags[state]
  return (
    <Tap onPress={() => openRoute('/cuentas/comprobante', {payment})} reach={0} style={styles.row}>
      {!!logo && <CompanyLogo url={logo} size={44} />}
      <View style={styles.texts}>
        <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
          {name}
        </Text>
        <Text style={captionTextStyle12(kitGreyText)}>
          {(state === 'ok' ? 'Pagado el ' : '') + formatPaymentDay(new Date(date * 1000))}
        </Text>
        {tag && (
          <View style={styles.tag}>
            <Badge text={tag[0]} textColor={tag[1]} color={tag[2]} icon={tag[3]} />
          </View>
        )}
      </View>
      <Text style={[mediumTextStyle(kitNavyText), state === 'nok' && struckThrough]}>{pesosOrDash(amount)}</Text>
    </Tap>
  )
})

const styles = StyleSheet.create({
  page: {flexGrow: 1, paddingHorizontal: 24, paddingTop: 20, paddingBottom: 32, rowGap: 16},
  summary: {
    paddingHorizontal: 24,
    paddingVertical: 16,
    rowGap: 8,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  figures: {flexDirection: 'row', justifyContent: 'space-between', paddingRight: 32},
  // As high as the sum and the number of payments that replace the loader.
  sumLoader: {height: 51, alignItems: 'flex-start', justifyContent: 'center'},
  group: {rowGap: 4},
  day: {
    alignSelf: 'center',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: kitSurfaceBlue,
  },
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingVertical: 14},
  texts: {flex: 1, rowGap: 2},
  tag: {alignItems: 'flex-start', marginTop: 6},
})
