/*
 * Leads a cash deposit or withdrawal from a till's code to the user's decision. The first screen
 * asks for the PIN, reads the operation behind the code and replaces itself with the confirmation
 * route, handing the operation over in the params. The second shows amount and store, and passes
 * the operation to closeCashOperation to authorise it or to askToAnnul to cancel it, which asks
 * for the PIN again.
 */
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {showConfirm} from '@/design/dialogs'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {DialogImage} from '@/design/overlays/dialogParts'
import {usePage} from '@/design/pageHandle'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {isSignedOutOrCancelled, tellUnknown} from '@/network/change'
import {pesos} from '@/values/thousands'
import {getSavedPinOrAsk} from '@/features/pin'
import {leaveClosedWallet} from '../../accountStates/leaveClosedWallet'
import {showWalletError} from '../../showWalletError'
import {returnToWalletHome} from '../../WalletStore'
import {annulCashOperation, errorOf, readCashCode, type CashOperation, type CashType} from './cashApi'
import {logCashButton, logCashClick, logCashDecision, logCashView, wordOf} from './cashEvents'
import {closeCashOperation} from './closeCashOperation'

type CodeParams = {route: {params: {codigo: string; type?: CashType}}}

/** Shown while the wallet loads the operation that belongs to a till's code. */
export function CashCodeScreen({route: {params}}: CodeParams) {
  const {codigo, type} = params
  const page = usePage()
  useEffect(() => {
    const read = async () => {
      const {pinStatus} = await getSavedPinOrAsk()
      // The user may have left while the PIN was asked for. Without this check an error page or
      // the next step would open over another page.
      if (!page.isOpen) return
      if (pinStatus !== 'valid')
        return showWalletError('No pudimos realizar la transacción', 'Lo sentimos, pin inválido')
      const operation = await readCashCode(codigo, type)
      // Checked again after the request, for the same reason: a late result is dropped.
      if (!(await page.isBackInFront())) return
      // Must come before the next check, because `in` throws a TypeError on a string such as
      // 'otherKind'.
      if (operation === 'otherKind') return tellOtherKind(type)
      // A title marks the result as an error; without one it is the operation itself.
      if ('title' in operation) return showWalletError(operation.title, operation.detail)
      logCashView('confirma', operation.tipo_movimiento)
      // Replaces the loader instead of opening above it, so that going back doesn't lead to a page
      // that only loads.
      page.replace('/orvelpay/efectivo/confirmar', {operation})
    }
    void read()
  }, [codigo, type, page])
  return (
    <Screen contentStyle={styles.page}>
      <OrvelLoader size={56} />
    </Screen>
  )
}

async function tellOtherKind(type?: CashType): Promise<void> {
  await showConfirm({
    topControl: <DialogImage asset="error_icon.svg" />,
    title: `Este código no aplica \npara ${type === 'ABONO_EFECTIVO' ? 'abonar' : 'retirar'} efectivo`,
    message: 'Solicita un nuevo código al atendedor',
    primaryLabel: 'Aceptar',
  })
  // Runs however the dialog was closed, since its answer isn't looked at.
  returnToWalletHome()
}

type ConfirmParams = {route: {params: {operation: CashOperation}}}

/**
 * Going back runs the same handler as "Anular", so the user can't leave that way without being
 * asked about the annulment.
 */
export function CashConfirmScreen({route: {params}}: ConfirmParams) {
  const {operation} = params
  const {monto, empresa_id: store, direccion_sucursal: address, tipo_movimiento: type} = operation
  const word = wordOf(type)
  // Both events are sent before the operation is closed, so they record the decision and not its
  // success.
  const authorise = useBusyGuard(() => {
    logCashDecision(operation, `Autorizar ${word.toLowerCase()}`)
    logCashButton(`autorizar${word}`)
    return closeCashOperation(operation)
  })
  const annul = useBusyGuard(() => askToAnnul(operation))
  return (
    <Screen
      hasBack={false}
      onBack={annul}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton label="Anular" wide style={OrvelButtonStyle.outlined} onPressed={annul} />
          <OrvelButton label="Autorizar" wide onPressed={authorise} />
        </View>
      }
      contentStyle={styles.page}
    >
      <Picture
        name={`lib/assets/anim/${type === 'ABONO_EFECTIVO' ? 'charge' : 'withdrawal'}_confirmation.json`}
        width={200}
        height={200}
      />
      <Heading size={24} style={styles.centred}>
        {`Confirma tu ${word.toLowerCase()} de ${pesos(monto)}`}
      </Heading>
      <Text style={subtitleTextStyle({color: kitNavyText})}>En la ubicación</Text>
      <View style={styles.store}>
        <Picture name="tindra_icon.svg" width={40} height={40} />
        <View style={styles.stretch}>
          <Text style={subtitleTextStyle({color: kitNavyText})}>{store}</Text>
          <Text style={captionTextStyle12(kitGreyText)}>{address}</Text>
        </View>
      </View>
    </Screen>
  )
}

/**
 * Asks for confirmation, then for the PIN, and only then sends the annulment. Stopping at either
 * question leaves the operation as it was.
 */
async function askToAnnul(operation: CashOperation): Promise<void> {
  const word = wordOf(operation.tipo_movimiento)
  logCashDecision(operation, 'Anular')
  logCashButton(`anular${word}`)
  const choice = await showConfirm({
    title: `¿Quieres anular tu ${word.toLowerCase()} en efectivo?`,
    primaryLabel: `Anular ${word.toLowerCase()}`,
    secondaryLabel: 'Cancelar',
  })
  // Closing the dialog without a button counts as "Cancelar", also in the event below.
  const isSure = choice === 'primary'
  logCashClick('modal_confirmacion_clic', 20, `boton_${isSure ? 'confirmar' : 'cancelar'}Anulacion${word}`)
  if (!isSure) return
  const {pinStatus} = await getSavedPinOrAsk()
  // Cancelling the PIN only returns to the confirmation page, where the user can still decide. Any
  // other status except 'valid' leaves the wallet.
  if (pinStatus === 'cancel') return
  if (pinStatus !== 'valid') return leaveClosedWallet()
  const answer = await annulCashOperation(operation)
  if (answer.kind === 'answer') return returnToWalletHome()
  // The outcome is unknown here, so the user is told so instead of seeing an error that would
  // suggest the operation still stands.
  if (answer.kind === 'lost') {
    return tellUnknown(answer, {
      whether: `tu ${word.toLowerCase()} quedó anulado`,
      next: 'Mientras no lo autorices, no se moverá tu dinero.',
    })
  }
  // These two cases end without a message from here, so they must be sorted out before errorOf
  // builds one.
  if (isSignedOutOrCancelled(answer)) return undefined
  const {title, detail} = errorOf(answer)
  return showWalletError(title, detail)
}

/**
 * `page` centres its children, so the store box needs `stretch` to take the full width.
 */
const styles = StyleSheet.create({
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  buttons: {rowGap: 12},
  store: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
  },
  stretch: {flex: 1, rowGap: 2},
})
