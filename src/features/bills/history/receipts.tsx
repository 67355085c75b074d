import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {errorGround, kitCardBorder, kitGreyText, kitNavyText, kitWhite, warningGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, boldTextStyle, captionTextStyle12, titleTextStyle, struckThrough} from '@/design/text'
import {userDataState} from '@/session/appState'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {useFlow} from '@/session/useFlow'
import {formatDateAndTime} from '@/values/dates'
import type {AnyText} from '@/values/records'
import {pesos, pesosOrDash} from '@/values/thousands'
import type {TrxHistoryStatus} from '@/values/enumerations'
import type {HistoryItem, PaymentVoucher} from '../billRecords'
import {checkout} from '../payment/CheckoutStore'
import type {PaymentResult} from '../payment/payBills'

const wordsOf = (text = '') => text.trim().split(' ')
const firstTwoWords = (text?: string) => wordsOf(text).slice(0, 2).join(' ')

const tenDays = 10 * 24 * 3600

/** The receipt of a payment in the history. */
export function HistoryReceiptScreen({route: {params}}: {route: {params: {payment: HistoryItem}}}) {
  const {payment} = params
  const {voucher, date, state, userMessage, operationId, name, amount, transactionId} = payment
  const [now] = useState(Date.now)
  return (
    <Receipt
      title="Comprobante"
      button="Volver al inicio"
      state={state}
      reason={userMessage}
      paidTitle="Pago Realizado"
      isFresh={now / 1000 - date < tenDays}
      voucher={{
        ...voucher,
        comercio: voucher.comercio || name,
        id_transaccion: voucher.id_transaccion ?? transactionId,
        monto: voucher.monto ?? amount,
        fecha_transaccion: date,
      }}
      method={firstTwoWords(voucher.metodo_pago)}
      alias={voucher.alias}
      operationId={operationId}
    />
  )
}

/** The receipt of a bill that has just been paid or refused. */
export function MovementDetailScreen({route: {params}}: {route: {params: {result: PaymentResult}}}) {
  const {voucher, outcome, userMessage} = params.result
  const {isWallet} = useFlow(checkout)
  return (
    <Receipt
      title="Detalle de movimiento"
      button="Entendido"
      state={outcome}
      reason={userMessage}
      paidTitle="Pago realizado"
      isFresh
      voucher={voucher}
      method={isWallet ? firstTwoWords(voucher.metodo_pago) : wordsOf(voucher.metodo_pago)[0]!}
    />
  )
}

type ReceiptProps = {
  title: string
  button: string
  state: TrxHistoryStatus
  /** The reason of a refusal, or what a payment in process waits for. */
  reason: AnyText
  paidTitle: string
  /** The payment is so recent that the company may not show it yet. */
  isFresh: boolean
  voucher: Omit<PaymentVoucher, 'comercio'> & {comercio: AnyText | undefined}
  method: string
  alias?: string
  operationId?: string
}

const signs = {ok: 'state_success.png', nok: 'state_rejected.png', processing: 'time_quarter.svg'}
const titles = {nok: 'Pago anulado', processing: 'Pago en proceso'}

function Receipt({
  title,
  button,
  state,
  reason,
  paidTitle,
  isFresh,
  voucher,
  method,
  alias,
  operationId,
}: ReceiptProps) {
  const isRefused = state === 'nok'
  // The back end sends an e-mail only for payments that it has started.
  const wasStarted = !!voucher.id_transaccion
  const digits = wordsOf(voucher.metodo_pago).at(-1)!
  const {monto, monto_sin_comision: bill, monto_comision_total: fee, fecha_transaccion: paidAt} = voucher
  return (
    <Screen
      title={title}
      bottom={<OrvelButton label={button} wide onPressed={closeRoute} />}
      contentStyle={styles.page}
    >
      <View style={styles.card}>
        <View style={styles.head}>
          <Picture name={`lib/assets/${signs[state]}`} width={48} height={48} />
          <Heading size={16} weight={500}>
            {state === 'ok' ? paidTitle : titles[state]}
          </Heading>
          <Text style={[titleTextStyle({color: kitNavyText}), isRefused && struckThrough]}>{pesosOrDash(monto)}</Text>
        </View>
        {isRefused && !!reason && (
          <OrvelInfoBanner iconName="info-circle-red.svg" backgroundColor={errorGround} text={reason} />
        )}
        {state === 'processing' && !!reason && (
          <OrvelInfoBanner iconName="yellow-time-circle.svg" backgroundColor={warningGround} text={reason} />
        )}
        {state === 'ok' && isFresh && (
          <OrvelInfoBanner
            iconName="alert-triangle-mini.svg"
            backgroundColor={warningGround}
            text="Ya recibimos tu pago y se puede tardar hasta 72 hrs en verse reflejado en el comercio."
          />
        )}
        {!!bill && <DetailRow label="Total cuenta" value={pesos(bill)} isPlain />}
        {!!bill && servicesPayRemoteSettings.serviceFee && (
          <DetailRow label="Tarifa de servicio" value={pesosOrDash(fee)} isPlain />
        )}
        <DetailRow label="Comercio" value={voucher.comercio || '—'} isPlain />
        {!!alias && <DetailRow label="Alias" value={alias} isPlain />}
        <DetailRow label="ID cuenta" value={voucher.id_cuenta || '—'} isPlain />
        {wasStarted && (
          <>
            <DetailRow label="ID transacción" value={voucher.id_transaccion} isPlain />
            {!!operationId && <DetailRow label="ID operación" value={operationId} isPlain />}
            <View style={styles.line} />
            <DetailRow
              label="Método pago"
              value={method || '—'}
              more={/\d/.test(digits) ? [`*** **** **** ${digits}`] : []}
              isPlain
            />
          </>
        )}
        <View style={styles.line} />
        <DetailRow
          label="Fecha de transacción"
          // Smaller than other values, so that it fits on one line.
          value={
            <Text style={[captionTextStyle12(kitNavyText), styles.date]}>
              {paidAt === undefined ? '—' : formatDateAndTime(new Date(paidAt * 1000))}
            </Text>
          }
          isPlain
        />
      </View>
      {wasStarted && state !== 'processing' && (
        <Text style={[bodyTextStyle14(kitGreyText), styles.copy]}>
          Te hemos enviado una copia del comprobante a tu correo{' '}
          <Text style={boldTextStyle(kitNavyText)}>{userDataState.current.usuario.mail}</Text>
        </Text>
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 20},
  card: {
    padding: 16,
    rowGap: 14,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  head: {alignItems: 'center', rowGap: 8},
  line: {height: 1, backgroundColor: kitCardBorder},
  date: {textAlign: 'right'},
  copy: {textAlign: 'center'},
})
