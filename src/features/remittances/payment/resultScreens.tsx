/*
 * Holds the pages that end or interrupt a transfer payment: success, refusal, unknown result, too
 * little balance and a wallet that is not active. Titles and texts come from the route's
 * parameters where the caller has them, with fixed words to fall back on. From here the user goes
 * on to the home page, the tracking, the recipient's form, a top-up or back into
 * `continueToCheckout`. Ways home after a payment attempt mostly pass through
 * `returnToRemittancesHome`, which also refreshes the movements.
 */
import {StyleSheet, Text, View} from 'react-native'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {closeRoute, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {mediumTextStyle12, titleTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {useFlow} from '@/session/useFlow'
import type {AnyText} from '@/values/records'
import {afterMessage, EndPage} from '@/features/payments'
import {openWalletFor, topUpOnTheWay} from '@/features/wallet'
import {showProblem} from '../MessagePage'
import {reloadMovements, showRemittancesHome} from '../openRemittances'
import type {Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {continueFromSimulatorTab} from '../simulator/continueFromSimulatorTab'
import {sendMoney} from '../simulator/SendMoneyState'
import {continueToCheckout} from './continueToCheckout'

type Params<Values> = {route: {params: Values}}

/**
 * The reload is started but not awaited, so the home page opens at once and the movements follow.
 * Tab 1 is the one that "Ver movimientos" opens.
 */
function returnToRemittancesHome(tab = 0): void {
  void reloadMovements()
  showRemittancesHome(tab)
}

/**
 * `transactionId` is the id under which the payment was sent; `transferAdapter` puts it into the
 * receipt so that the tracking button can find the transfer. An empty title gets the fixed one,
 * and without a delivery time the chip is left out.
 */
export function TransferSuccessScreen({
  route: {
    params: {title, text, transactionId, deliveryTime},
  },
}: Params<{title: string; text: string; transactionId: string; deliveryTime: AnyText}>) {
  const sendAgain = () => {
    returnToRemittancesHome()
    AmplitudService.logEvent('otroEnvioSuccessRemesas')
  }
  return (
    <PicturePage
      stays
      picture="earth-success.svg"
      title={title || '¡Listo! Tu envío va en camino'}
      text={text}
      bottom={
        <>
          <OrvelButton label="Hacer otro envío" wide style={OrvelButtonStyle.text} onPressed={sendAgain} />
          <OrvelButton label="Ver seguimiento" wide onPressed={() => openTransferTrackingFromSuccess(transactionId)} />
        </>
      }
    >
      {!!deliveryTime && (
        <View style={styles.chip}>
          <Picture name="delivery_time" width={16} height={16} />
          <Text style={mediumTextStyle12(kitNavyText)}>{deliveryTime}</Text>
        </View>
      )}
    </PicturePage>
  )
}

/**
 * Unlike `returnToRemittancesHome`, this waits for the reload, because the new transfer has to be
 * among the movements before it can be found by its id.
 */
async function openTransferTrackingFromSuccess(transactionId: string): Promise<void> {
  if (!(await fetchOnPage(reloadMovements, 'Seguimiento'))) return
  const transfer = remittances().movements.find(({transaccion_id}) => transaccion_id === transactionId)
  // If the reloaded list does not contain the id, a problem is shown before any navigation, so the
  // user is not sent to an empty tracking page.
  if (!transfer) return showProblem()
  // The home page comes first so that the tracking opens on top of it, and going back from there
  // does not lead to the finished payment.
  showRemittancesHome()
  openRoute('/remesas/seguimiento', {transfer})
  AmplitudService.logEvent('seguimientoSuccessRemesas')
}

/** Tells that the payment was refused. */
export function TransferProblemScreen({
  route: {
    params: {title, text, recipientId},
  },
}: Params<{title: string; text: string; recipientId: string}>) {
  // Home opens on tab 2 first, and the form goes on top only if both the recipient and its option
  // are still known. `startTransferPayment` reloads the saved recipients after a refusal, so one
  // that was deleted elsewhere may be gone by now; the user then simply stays on the tab.
  const edit = () => {
    showRemittancesHome(2)
    const recipient = remittances().findRecipient(recipientId)
    const option = recipient && remittances().optionOf(recipient)
    if (option) openRoute('/remesas/editar-destinatario', {recipient, option})
  }
  return (
    <EndPage
      picture="earth-error.svg"
      title={title || 'Tuvimos un problema'}
      text={
        text ||
        'No pudimos realizar tu transacción debido a un error en los datos o alcanzaste el límite de transacciones'
      }
      link="Volver a inicio"
      onLink={() => returnToRemittancesHome()}
      label="Editar datos"
      onPress={edit}
    />
  )
}

/**
 * The parameters may be missing altogether, hence `params?.`. A message that equals the title is
 * dropped, so that the page does not say the same thing twice and keeps just the advice to look in
 * the movements before sending again.
 */
export function TransferInProcessScreen({route: {params}}: Params<{message?: string} | undefined>) {
  const title = 'Estamos procesando tu envío'
  return (
    <EndPage
      picture="earth_in_process"
      title={title}
      text={afterMessage(
        params?.message === title ? undefined : params?.message,
        'Aún no tenemos la confirmación. Antes de enviar otra vez, revisa en Movimientos cómo terminó.',
      )}
      link="Volver a inicio"
      onLink={() => returnToRemittancesHome()}
      label="Ver movimientos"
      onPress={() => returnToRemittancesHome(1)}
    />
  )
}

export function InsufficientBalanceScreen() {
  // This page lies on top of the checkout. Closing it before the top-up brings the checkout back
  // to the front, where the user can pay again afterwards.
  const topUp = () => {
    closeRoute()
    return topUpOnTheWay()
  }
  return (
    <EndPage
      picture="insufficiente-balance-landscape.svg"
      title="Tu saldo es insuficiente"
      text="Para continuar debes abonar saldo a tu cuenta Orvel Pay"
      link="Volver a inicio"
      onLink={() => showRemittancesHome()}
      label="Abonar saldo"
      onPress={topUp}
    />
  )
}

/**
 * Opened by `continueToCheckout` with the recipient who was chosen, or without parameters when no
 * recipient is known yet. The difference decides how `goOn` continues.
 */
export function ActivateWalletScreen({route: {params}}: Params<{recipient: Recipient} | undefined>) {
  const money = useFlow(sendMoney)
  // Handed to `openWalletFor` as the way on. With a recipient it runs `continueToCheckout` again,
  // which checks the wallet anew and replaces this page itself. Without one nothing would replace
  // the page, so it is closed first and the simulator tab takes over.
  const goOn = () => {
    if (params) return continueToCheckout(params.recipient, money)
    closeRoute()
    return continueFromSimulatorTab(money)
  }
  const activate = () => {
    void openWalletFor(goOn)
    AmplitudService.logEvent('activarOrvelPayRemesas')
  }
  const close = () => {
    closeRoute()
    AmplitudService.logEvent('omitirActivarOrvelPayRemesas')
  }
  return (
    <PicturePage
      stays
      picture="frame-orvel-pay.svg"
      title="¡Activa Orvel Pay!"
      text={
        <>
          <Text style={titleTextStyle16(kitNavyText)}>Para realizar transferencias al extranjero,</Text> necesitas
          activar tu cuenta Orvel Pay.
        </>
      }
      hasBack
      hasCross
      onBack={close}
      bottom={<OrvelButton label="Activar" wide onPressed={activate} />}
    />
  )
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    marginTop: 32,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: kitBannerBlue,
  },
})
