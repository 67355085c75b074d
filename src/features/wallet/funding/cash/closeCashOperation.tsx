/*
 * Takes a till's operation from the PIN to its final page. closeCashOperation asks for the PIN,
 * then runs payOnce with cashAdapter while CashValidatingPage covers the page, and branches on the
 * outcome. A paid operation leads to showSuccess, which can open CashReceipt before it returns to
 * the wallet's home; a refused or unclear one leads to an error. The operation is passed along
 * unchanged, so the receipt shows the till's own data.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {coverPage} from '@/design/loading/coverPage'
import {pageInFront} from '@/design/pageHandle'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, captionTextStyle12, titleTextStyle24} from '@/design/text'
import {payOnce} from '@/session/payments/payment'
import {paymentInWords} from '@/session/payments/words'
import {formatDateAndTime} from '@/values/dates'
import {pesos} from '@/values/thousands'
import {afterMessage} from '@/features/payments'
import {requestPinAuthorization} from '@/features/pin'
import {showServiceRating} from '@/features/rating'
import {leaveClosedWallet} from '../../accountStates/leaveClosedWallet'
import {DetailRow} from '@/design/purchases/DetailRow'
import {ReceiptPage} from '../../movements/receiptParts'
import {showWalletError} from '../../showWalletError'
import {returnToWalletHome} from '../../WalletStore'
import type {CashOperation, CashType} from './cashApi'
import {logCashButton, logCashEnd, wordOf} from './cashEvents'
import {cashAdapter} from './cashAdapter'

const overdue = 'Tiempo de espera de confirmación excedido'
const checkFirst = 'Revisa tus movimientos antes de intentarlo nuevamente.'

/** Authorises a cash operation of a till, and waits until the store has closed it. */
export async function closeCashOperation(operation: CashOperation): Promise<void> {
  // Taken before the PIN is requested, so that it is the page the user started from. The cover and
  // the order both get this page.
  const page = pageInFront()
  const {pinStatus, pin} = await requestPinAuthorization()
  if (pinStatus === 'cancel') return
  // Anything other than "valid" or "cancel" leaves the wallet, and no payment is started.
  if (pinStatus !== 'valid') return leaveClosedWallet()
  const type = operation.tipo_movimiento
  const {transaccion_id: id, monto: total} = operation
  const order = {
    what: `efectivo:${id}`,
    id,
    order: operation,
    total,
    words: paymentInWords(total),
    price: 'fixed',
    pin,
    page,
  } as const
  // The validating page is shown while payOnce works, and the result of payOnce comes back as
  // `ended`.
  const ended = await coverPage(
    () => <CashValidatingPage type={type} />,
    () => payOnce(cashAdapter, order),
    page,
  )
  // No result, or an operation that was not paid, ends without a message or an event.
  if (!ended || ended.outcome.kind === 'notPaid') return undefined
  const {outcome} = ended
  if (outcome.kind === 'paid') {
    logCashEnd(type, true)
    return showSuccess(operation)
  }
  if (outcome.kind === 'refused') return showWalletError(outcome.refusal.title, outcome.refusal.detail)
  // What is left is an outcome that proves neither payment nor refusal. It is logged as "nok", but
  // the user is told to check the movements first, since the money may have moved.
  logCashEnd(type, false)
  return showWalletError(overdue, afterMessage(outcome.message, checkFirst), {isUnclear: true})
}

function CashValidatingPage({type}: {type: CashType}) {
  const [isNearlyDone, setIsNearlyDone] = useState(false)
  useEffect(() => {
    // Swaps the two titles every 3 seconds for as long as the page is shown. It is only a timer
    // and says nothing about the progress of the payment.
    const timer = setInterval(() => setIsNearlyDone(shown => !shown), 3000)
    return () => clearInterval(timer)
  }, [])
  const end = type === 'ABONO_EFECTIVO' ? 'el abono de dinero a tu cuenta' : 'el retiro de dinero'
  const title = isNearlyDone ? `¡Falta poco para finalizar ${end}!` : 'Estamos validando...'
  // The empty `onBack` makes going back do nothing, and the back button is hidden. Further down,
  // `key={title}` mounts Motion anew at each swap, so that the fade plays again.
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      bottom={
        <Text style={[captionTextStyle12(kitGreyText), styles.centred]}>
          {'Tus datos están protegidos 🔒Utilizamos un sistema encriptado pensado en tu seguridad. '}
        </Text>
      }
      contentStyle={styles.page}
    >
      <OrvelLoader size={64} />
      <Motion key={title} frames={[{opacity: 0}, {opacity: 1}]} ms={300}>
        <Text role="status" style={[titleTextStyle24(kitNavyText), styles.centred]}>
          {title}
        </Text>
      </Motion>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        Por favor, no salgas de la app para continuar la transacción.
      </Text>
    </Screen>
  )
}

async function showSuccess(operation: CashOperation): Promise<void> {
  const word = wordOf(operation.tipo_movimiento)
  // Gives "Abo" or "Ret", so the logged control is for example "boton_AboVerComprobante".
  const short = word.slice(0, 3)
  const wantsReceipt = await ask<boolean>(
    answer => (
      <PicturePage
        stays
        picture="orvel_pay_icon_cash_transaction_success.svg"
        title={`¡Tu ${word.toLowerCase()} de ${pesos(operation.monto)} fue realizado exitosamente!`}
        bottom={
          <>
            <OrvelButton
              label="Ver comprobante"
              wide
              style={OrvelButtonStyle.outlined}
              onPressed={() => answer(true)}
            />
            <OrvelButton label="Volver al inicio" wide onPressed={() => answer(false)} />
          </>
        }
      />
    ),
    'page',
  ).answered
  // `undefined` means that neither button was pressed, unlike `false`, which is the button to go
  // home. Nothing is logged then, and the app does not navigate.
  if (wantsReceipt === undefined) return
  logCashButton(`${short}${wantsReceipt ? 'VerComprobante' : 'VolverInicio'}`)
  // Waits until the receipt is closed, so going home comes after it.
  if (wantsReceipt) await ask(close => <CashReceipt operation={operation} onClose={close} />, 'page').answered
  returnToWalletHome()
}

function CashReceipt({operation, onClose}: {operation: CashOperation; onClose: () => void}) {
  const {transaccion_id: id, monto, empresa_id: store, direccion_sucursal: address, fecha_pos: date} = operation
  const {tipo_movimiento: type} = operation
  const word = wordOf(type)
  // Only this button logs the confirmation; going back closes the receipt through `onClose` alone.
  const confirm = () => {
    logCashButton(`entendidoComprobante${word}`)
    onClose()
  }
  // React compares `date` by reference. The Date comes from the same operation object on each
  // render, so the rating is requested once; a Date newly created in render would request it again
  // each time.
  useEffect(() => {
    const purchase = {codigoTx: id, codigoEmpresa: 'ORVELCOMBUSTIBLE', tipoOrigen: type, fechaTx: date.getTime()}
    let isShown = true
    void showServiceRating(purchase, {
      logo: 'wallet_orvel_pay.svg',
      ratingCase: 'defaultCase',
      isWanted: () => isShown,
    })
    // Makes `isWanted` return false once the receipt is gone, so a rating that is still being
    // prepared can tell that it is no longer wanted.
    return () => void (isShown = false)
  }, [id, type, date])
  return (
    <ReceiptPage
      title={`¡Tu ${word.toLowerCase()} fue todo un éxito!`}
      picture="state_success.svg"
      headline={`${word} realizado`}
      movement={{transaccionMonto: monto}}
      texture="voucher_texture.svg"
      onBack={() => onClose()}
      hasBack={false}
      buttons={<OrvelButton label="Entendido" wide onPressed={confirm} />}
    >
      <DetailRow label="Local" value={store} more={[address]} />
      <DetailRow label="Tipo" value={`${word} en efectivo`} />
      <DetailRow label="N° transacción" value={id} />
      <DetailRow label="Fecha" value={formatDateAndTime(date)} />
    </ReceiptPage>
  )
}

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 20},
  centred: {textAlign: 'center'},
})
