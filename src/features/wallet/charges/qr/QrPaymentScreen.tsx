/*
 * Takes a scanned charge from its `mensajeId` to a paid receipt in three stages, chosen from the
 * state of one component: a loader while the charge is read, an authorisation page once a charge
 * is known, and a success page once a payment is known. Reading goes straight to the last stage
 * when an earlier payment of the same code turns up. Paying runs under a waiting page, and its
 * outcome either sets the payment, which swaps the page, or is explained to the user. Analytics
 * events go along with the user's choices and the results.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {InlineLink} from '@/design/controls/InlineLink'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {Notice} from '@/design/notices/Notice'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBannerBlue, kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {usePage, type PageHandle} from '@/design/pageHandle'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {coverPage} from '@/design/loading/coverPage'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, captionTextStyle12, subtitleTextStyle, titleTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {pesos} from '@/values/thousands'
import {PaymentWaiting} from '@/features/payments'
import {getSavedPinOrAsk, requestPinAuthorization} from '@/features/pin'
import {showOperationFailed} from '../../accountStates/failurePages'
import {topUpOnTheWay} from '../../funding/balancePanel/topUpOnTheWay'
import {showReceipt} from '../../movements/showReceipt'
import {tellItTakesLong} from '../../operations/tellItTakesLong'
import {useFreshBalance} from '../../useFreshBalance'
import {returnToWalletHome, wallet} from '../../WalletStore'
import {returnToPayAndCharge} from '../openCharges'
import {payQrCharge, readChargeQrForPayer, findEarlierQrPayment, type QrPayment, type ReadCharge} from './qrChargesApi'

type Params = {route: {params: {mensajeId: string}}}

/** Shows another user's QR charge, and pays it. */
export function QrPaymentScreen({route: {params}}: Params) {
  const {mensajeId} = params
  const [charge, setCharge] = useState<ReadCharge>()
  const [payment, setPayment] = useState<QrPayment>()
  const page = usePage()
  useEffect(() => {
    void readCharge(mensajeId, page).then(found => {
      if (!found) return page.close()
      // Only a charge has `monto` at its top level; a payment keeps its amount inside
      // `transaccion`, so this key tells the two apart. A `monto` added to `QrPayment` would send
      // a finished payment to the authorisation page.
      return 'monto' in found ? setCharge(found) : setPayment(found)
    })
  }, [mensajeId, page])
  // The payment is checked before the charge because `charge` stays set after paying. In the
  // opposite order, the authorisation page would remain after `onPaid`.
  if (payment) return <QrPaymentDone payment={payment} />
  if (!charge) {
    return (
      <Screen contentStyle={styles.loading}>
        <OrvelLoader size={56} />
      </Screen>
    )
  }
  return <QrPaymentAuthorization charge={charge} onPaid={setPayment} />
}

/**
 * Loads the charge, or an earlier payment of it. Returns `undefined` when it can't be paid, after telling the user why.
 */
async function readCharge(mensajeId: string, page: PageHandle): Promise<ReadCharge | QrPayment | undefined> {
  // The PIN comes first because the search for an earlier payment needs it.
  const {pinStatus, pin} = await getSavedPinOrAsk()
  // The user may leave while the PIN is being asked for. Stopping here avoids a failure page on
  // top of whatever they opened next.
  if (!page.isOpen) return undefined
  if (pinStatus !== 'valid') {
    await showOperationFailed({title: 'Lo sentimos, pin inválido', primaryLabel: 'Ir a inicio'})
    return undefined
  }
  // After a lost response users scan the same code again.
  const found = (await findEarlierQrPayment(mensajeId, pin)) ?? (await readChargeQrForPayer(mensajeId))
  if (!(await page.isBackInFront())) return undefined
  // A charge and a payment have neither key: `kind` marks an unclear outcome and `title` a
  // failure. Those two need a message to the user, while the rest goes to the caller as it is.
  if (!('kind' in found || 'title' in found)) return found
  if ('kind' in found) await tellItTakesLong(found)
  else {
    await showOperationFailed({...found, primaryLabel: 'Ir al inicio'})
    logResult('NOK', found.message, '')
  }
  return undefined
}

/**
 * Sends one event per result, and derives the origin from it: `OK` gives `servicio` and `NOK`
 * gives `error`. Callers that report a failure have no state of the charge at hand.
 */
const logResult = (respuesta: 'OK' | 'NOK', description: string, state: string) =>
  AmplitudService.logEvent('resultadoPagoQR', {
    respuesta,
    descripcion_respuesta_pago_qr: description,
    origen_evento: respuesta === 'OK' ? 'servicio' : 'error',
    estado_qr: state,
  })

type AuthorizationProps = {charge: ReadCharge; onPaid: (payment: QrPayment) => void}

/**
 * `observer` lets the page follow the balance in the wallet store, so the warning about a short
 * balance can come and go while the page is open.
 */
const QrPaymentAuthorization = observer(function QrPaymentAuthorization({charge, onPaid}: AuthorizationProps) {
  const {nombreLegalCredito: name, monto} = charge
  useFreshBalance()
  const balance = wallet().personalAccount?.cuentaSaldo
  // An unknown balance doesn't count as short, so no warning shows before it is loaded. For a
  // charge of 5000, a balance of 4999 is short and one of 5000 is enough. The flag only adds the
  // warning and the offer to top up; the button that authorises stays usable, and the outcome of
  // `payQrCharge` decides.
  const isShort = balance !== undefined && balance < monto
  const authorise = useBusyGuard(async () => {
    AmplitudService.logEvent('autorizarPagoQR', {nombre_cta: 'Autorizar'})
    const {pinStatus, pin} = await requestPinAuthorization()
    // Any status but `valid` ends the flow before a payment request is made.
    if (pinStatus !== 'valid') return returnToWalletHome()
    const ended = await coverPage(
      () => <PaymentWaiting title="Estamos procesando tu pago" text="Por favor, no salgas de la app." />,
      () => payQrCharge(charge, pin),
    )
    // The page stays open here, so the user can authorise again. `charge` still carries the same
    // `operationId`, so a new attempt goes out under the same id.
    if (!ended || ended.outcome === 'notPaid') return undefined
    const {outcome} = ended
    // Whether the money has moved is unknown at this point, so the user is taken home instead of
    // back to the button that pays.
    if ('kind' in outcome) {
      await tellItTakesLong(outcome)
      return returnToWalletHome()
    }
    if ('title' in outcome) {
      logResult('NOK', outcome.message, '')
      // The second button exists only when the known balance is short, since a top-up would not
      // help with other refusals.
      const choice = await showOperationFailed({
        ...outcome,
        primaryLabel: 'Ir al inicio',
        secondaryLabel: isShort ? 'Abonar saldo' : undefined,
      })
      return choice === 'secondary' ? topUpOnTheWay() : undefined
    }
    logResult('OK', outcome.descripcion, outcome.estado)
    // Sets `payment` in `QrPaymentScreen`, which then renders the success page in place of this
    // component.
    return onPaid(outcome)
  })
  return (
    <PicturePage
      picture="qr_payment.svg"
      pictureSize={200}
      title={`Autoriza el pago QR \nde ${pesos(monto)}`}
      onBack={reject}
      bottom={
        <>
          <OrvelButton label="Rechazar" wide style={OrvelButtonStyle.text} onPressed={reject} />
          <OrvelButton label="Autorizar" wide onPressed={authorise} />
        </>
      }
    >
      <View style={styles.payee}>
        <Text style={bodyTextStyle14(kitGreyText)}>Cuenta de destinatario</Text>
        <View style={styles.card}>
          <View style={styles.face}>
            <Text style={titleTextStyle16(kitWhite)}>{Array.from(name)[0]}</Text>
          </View>
          <View style={styles.texts}>
            <Text style={subtitleTextStyle({color: kitNavyText})}>{name}</Text>
            <Text style={captionTextStyle12(kitGreyText)}>Orvel Pay</Text>
          </View>
        </View>
        {!!charge.comentario && (
          <View style={styles.comment}>
            <Picture name="lib/assets/chat.png" width={15} height={15} />
            <Text style={[bodyTextStyle14(kitGreyText), styles.texts]}>{charge.comentario}</Text>
          </View>
        )}
        {isShort && (
          <Notice kind="warning">
            {`Tienes ${pesos(balance)} en Orvel Pay, y no alcanza para este pago. `}
            <InlineLink text="Abonar saldo" onPress={topUpOnTheWay} />
          </Notice>
        )}
      </View>
    </PicturePage>
  )
})

/** Leaves the page without telling the wallet: the charge stays open. */
async function reject() {
  // This event records the tap on the page's button or on back; the later one records the answer
  // given in the dialog.
  AmplitudService.logEvent('autorizarPagoQR', {nombre_cta: 'Rechazar'})
  const choice = await showConfirm({
    title: '¿Quieres rechazar el pago \nQR?',
    primaryLabel: 'Rechazar',
    secondaryLabel: 'Cancelar',
  })
  // Without an answer, nothing more is logged and the page stays as it was.
  if (!choice) return
  AmplitudService.logEvent('rechazarPagoQR', {nombre_cta: choice === 'primary' ? 'Rechazar' : 'Cancelar'})
  if (choice === 'primary') returnToWalletHome()
}

/**
 * Needs only the movement, so it serves a payment made just now and one found by
 * `findEarlierQrPayment` alike. `transaccionMonto` can be shown without a check because `judge`
 * fills it in when the response has none.
 */
function QrPaymentDone({payment: {transaccion: movement}}: {payment: QrPayment}) {
  const log = (nombre_cta: string) =>
    AmplitudService.logEvent('verComprobantePagoQR', {nombre_cta, monto: movement.transaccionMonto})
  const leave = () => {
    log('Ir a inicio')
    returnToWalletHome()
  }
  const show = async () => {
    log('Ver comprobante')
    const way = await showReceipt({
      headline: 'Monto pagado',
      label: 'Ver movimientos',
      movement,
      picture: 'state_success.svg',
    })
    // `other` leads to payments and charges, and any other answer leads home. With no answer, this
    // page stays open and the receipt can be shown again.
    if (way === 'other') returnToPayAndCharge()
    else if (way) returnToWalletHome()
  }
  return (
    <PicturePage
      picture="orvel_pay_icon_cash_transaction_success.svg"
      title={`¡Tu pago de ${pesos(movement.transaccionMonto)} fue realizado exitosamente!`}
      onBack={leave}
      bottom={
        <>
          <OrvelButton label="Ver comprobante" wide style={OrvelButtonStyle.text} onPressed={show} />
          <OrvelButton label="Volver al inicio" wide onPressed={leave} />
        </>
      }
    />
  )
}

/**
 * `face` is a circle because its radius of 20 is half its side of 40. `texts` takes the width that
 * is left in its row, so a long name or comment wraps inside it.
 */
const styles = StyleSheet.create({
  loading: {alignItems: 'center', justifyContent: 'center'},
  payee: {alignSelf: 'stretch', rowGap: 10, marginTop: 12},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderRadius: 18,
    backgroundColor: kitBannerBlue,
  },
  face: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: kitBlue,
  },
  texts: {flex: 1, rowGap: 2},
  comment: {flexDirection: 'row', alignItems: 'center', columnGap: 8, paddingHorizontal: 4},
})
