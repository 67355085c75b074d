/*
 * Loads one purchase, turns its state into a step and shows the page for that step. The reader
 * made by `readerOf` supplies the first step, and `decide` replaces it once the user has approved
 * or annulled. Both go through `stepOf`, so a purchase that was decided elsewhere ends on the same
 * page as one decided here. The loadable `steps` holds the only state, apart from the purchase
 * code that the reader remembers between requests. Analytics calls accompany the steps, with an id
 * for each kind that is logged.
 */
import {observer} from 'mobx-react-lite'
import {useCallback, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {Loaded} from '@/design/loading/Loaded'
import {useEachReturn, useLoadable} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {pageInFront} from '@/design/pageHandle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {firebaseGenericTag, walletLogScreenView} from '@/platform/analytics'
import {formatDateEsCl} from '@/values/dates'
import {hasSavedPin} from '@/features/pin'
import {tellItTakesLong} from '../../operations/tellItTakesLong'
import {returnToWalletHome} from '../../WalletStore'
import {
  fetchPendingPurchase,
  isPending,
  sendPurchaseDecision,
  type OnlinePurchase,
  type PurchaseDecision,
} from './onlinePurchaseApi'

type Shown =
  {kind: 'annulled'} | {kind: 'failed'; reason: string} | {kind: 'pending' | 'approved'; purchase: OnlinePurchase}
/**
 * `nothing` stays outside `Shown` because it has no view id: `logView` accepts only the kinds of
 * `Shown`.
 */
type Step = Shown | {kind: 'nothing'}

const funnel = {funnel_nombre: 'oPayWebpay'}
const logButton = (componenteUi_nombre: string) =>
  firebaseGenericTag('boton_clic', {componenteUi_nombre, ...funnel, id: 28})
const logDialog = (event: 'ver' | 'clic', componenteUi_nombre: string, id: number) =>
  firebaseGenericTag(`modal_confirmacion_${event}`, {componenteUi_nombre, ...funnel, id})

const view = ['/oPayWebpay_escaner', 'Orvel Pay Webpay - Escaner'] as const
/**
 * All steps are logged under the same view and differ only by this id, so a new kind in `Shown`
 * needs an entry here.
 */
const viewIds = {pending: 247, approved: 248, failed: 249, annulled: 250}
const logView = (step: Shown['kind']) => walletLogScreenView(viewIds[step], ...view)

/**
 * Any state that is neither pending, approved nor annulled counts as failed, also an unknown one.
 * `EXPIRADA`, for example, gives an empty reason, for which the page shows its general text.
 */
function stepOf(purchase: OnlinePurchase): Shown {
  const {estado_transaccion: state} = purchase
  if (isPending(state)) return {kind: 'pending', purchase}
  if (state === 'APROBADA') return {kind: 'approved', purchase}
  return state === 'ANULADA' ? {kind: 'annulled'} : {kind: 'failed', reason: ''}
}

type Params = {route: {params?: {codigo?: string}}}

/** Returns a function that loads the purchase with this code, or the pending one for an empty code. */
function readerOf(code: string) {
  // The returned function keeps `code` between calls and changes it below, so each screen needs a
  // reader of its own.
  return async (): Promise<Step | false> => {
    const answer = await fetchPendingPurchase(code)
    if (answer.kind !== 'answer') {
      logView('failed')
      // Only a refusal brings a message to show, so it becomes a step. Other failures return
      // `false`, which is no step, though both are logged as failed.
      return answer.kind === 'refused' && failed(answer.message)
    }
    const {data: purchase} = answer
    // Leaves `code` as it is, so that the next call asks the same question again and can find a
    // purchase made in the meantime.
    if (!purchase) return {kind: 'nothing'}
    // Later requests ask for this purchase, also when it is no longer pending.
    code = purchase.codigo_qr
    const step = stepOf(purchase)
    logView(step.kind)
    return step
  }
}

const failed = (reason: string): Shown => ({kind: 'failed', reason})

/** Asks the user to approve a purchase that they make on a shop's page. */
export const OnlinePurchaseScreen = observer(function OnlinePurchaseScreen({route}: Params) {
  // The state initializer makes one reader for the life of the screen. A new reader on each render
  // would forget the code of the purchase that was found. A missing route code becomes the empty
  // code, which asks for the pending purchase.
  const [read] = useState(() => readerOf(route.params?.codigo ?? ''))
  const steps = useLoadable(read)
  // The user may have opened this page before they paid on the shop's page. Coming back must not ask for the PIN.
  const lookAgain = useCallback(async () => {
    // Looks again only while nothing was found. A purchase that awaits a decision, or a result,
    // stays on the screen untouched.
    if (steps.value?.kind === 'nothing' && (await hasSavedPin())) await steps.load()
  }, [steps])
  useEachReturn(lookAgain)

  // Sends the decision and moves the screen to the step that results. The steps change only after
  // the answer, so until then the purchase stays in view.
  const decide = async (purchase: OnlinePurchase, decision: PurchaseDecision) => {
    firebaseGenericTag('screen_view', {screen_class: view[0], screen_name: view[1]})
    // Taken before the decision is sent, because the PIN request and the waiting come in between
    // and another page may be in front afterwards.
    const page = pageInFront()
    const decided = await sendPurchaseDecision(purchase, decision)
    // Without a PIN nothing has changed, so the purchase stays pending and can be decided again.
    // If the user is no longer on this page, the result is not put on it either.
    if (decided.kind === 'cancelled' || !(await page.isBackInFront())) return undefined
    if (decided.kind === 'unclear') {
      // The user reads the message first; only then is the purchase dropped and loaded again. The
      // reader remembers its code, so the new request finds it even if it has been decided.
      await tellItTakesLong(decided)
      // Removes the purchase from the screen, where it still looks undecided.
      steps.forget()
      return steps.load()
    }
    // The step follows the state that came back, not the button that was pressed. If the user
    // approves but the purchase returns as `ANULADA`, the page for an annulled purchase appears.
    const next = decided.kind === 'refused' ? failed(decided.reason) : stepOf(decided.purchase)
    logView(next.kind)
    return steps.set(next)
  }

  const {value: step} = steps
  switch (step?.kind) {
    // Covers both the time before the first step and a load that gave none. `Loaded` has no
    // content to draw, because a loaded step is handled by the other cases.
    case undefined:
      return (
        <Screen title="Autorizar transacción" contentStyle={styles.middle}>
          <Loaded of={steps} title="Algo salió mal" text="Revisa tu conexión e inténtalo de nuevo.">
            {() => null}
          </Loaded>
        </Screen>
      )
    case 'nothing':
      return <NothingPending />
    case 'pending':
      return <PendingPurchase purchase={step.purchase} onDecide={decision => decide(step.purchase, decision)} />
    case 'approved':
      return (
        <EndPage
          picture="authorized_transaction.svg"
          title="Vuelve al comercio para confirmar el pago"
          button="Ir al inicio"
          event="oPayWebpay_boton_autenticacionExitosaIrAInicio"
        >
          <Facts purchase={step.purchase} />
        </EndPage>
      )
    case 'annulled':
      return (
        <EndPage
          picture="cancelled_transaction.svg"
          title="Compra anulada"
          text="Ningún cargo fue realizado a tu cuenta."
          event="oPayWebPay_boton_compraAnuladaVolver"
        />
      )
    case 'failed':
      return (
        <EndPage
          picture="state_rejected_transaction.svg"
          title="Algo salió mal"
          text={step.reason || 'No fue posible continuar. Verifica que los datos ingresados sean los correctos.'}
          event="oPayWebpay_boton_errorEnTransaccionVolverAOrvelPay"
        />
      )
  }
})

type PendingPurchaseProps = {purchase: OnlinePurchase; onDecide: (decision: PurchaseDecision) => Promise<unknown>}

/**
 * Offers the two decisions. Both handlers pass on or await the promise of `onDecide`, so the busy
 * guard gets a promise that lasts until the whole decision is over.
 */
function PendingPurchase({purchase, onDecide}: PendingPurchaseProps) {
  const approve = useBusyGuard(() => {
    logButton('oPayWebPay_boton_autorizacionPendienteAutorizar')
    return onDecide('APROBADA')
  })
  const annul = useBusyGuard(async () => {
    // Annulling needs a second confirmation. If the user declines, nothing is sent and the
    // purchase stays pending.
    if (await confirmPurchaseAnnulment()) await onDecide('ANULADA')
  })
  return (
    <PicturePage
      picture="pending_authorization.svg"
      title="Autorización de pago pendiente"
      bottom={
        <>
          <OrvelButton label="Anular" style={OrvelButtonStyle.text} wide onPressed={annul} />
          <OrvelButton label="Autorizar" wide onPressed={approve} />
        </>
      }
    >
      <Facts purchase={purchase} />
    </PicturePage>
  )
}

/**
 * Logs the tap on "Anular" and the opening of the dialog, and returns true only for the primary
 * button.
 */
async function confirmPurchaseAnnulment(): Promise<boolean> {
  logButton('oPayWebPay_boton_autorizacionPendienteAnular')
  logDialog('ver', 'oPayWebPay_modal_anular', 20)
  const choice = await showConfirm({
    title: '¿Quieres anular la compra?',
    message: 'Al anular la compra, el pago no se realizará y no habrá ningún cargo a tu cuenta.',
    primaryLabel: 'Sí, anular compra',
    secondaryLabel: 'Cancelar',
  })
  const button = choice === 'primary' ? 'siAnularCompra' : 'cancelar'
  // A dialog that closes without a choice logs no click, although `button` then reads `cancelar`.
  // It counts as a no.
  if (choice) logDialog('clic', `oPayWebpay_modalConfirmacion_boton_${button}`, 23)
  return choice === 'primary'
}

type EndPageProps = {
  picture: string
  title: string
  text?: string
  button?: string
  event: string
  children?: ReactNode
}

/**
 * The button and the back action share `leave`, so both log the same event and end at the wallet's
 * home. `event` is taken out here because `PicturePage` gets the remaining props.
 */
function EndPage({text = '', button = 'Volver a Orvel Pay', event, ...page}: EndPageProps) {
  const leave = () => {
    logButton(event)
    returnToWalletHome()
  }
  return (
    <PicturePage {...page} text={text} onBack={leave} bottom={<OrvelButton label={button} wide onPressed={leave} />} />
  )
}

function Facts({purchase}: {purchase: OnlinePurchase}) {
  // One moment fills two rows: 9 March 2026 at noon becomes "09/03/2026" and "12:00". The amount
  // is shown as received. The rows keep the order of the keys in `facts`, and the labels serve as
  // React keys.
  const {nombre_fantasia_comercio, monto, fechahora_transaccion: at} = purchase
  const facts = {
    Comercio: nombre_fantasia_comercio,
    Monto: monto,
    Fecha: formatDateEsCl(at, {pattern: 'dd/MM/yyyy'}),
    Hora: formatDateEsCl(at, {pattern: 'HH:mm'}),
  }
  return (
    <View style={styles.facts}>
      {Object.entries(facts).map(([label, value]) => (
        <View key={label} style={styles.fact}>
          <Text style={bodyTextStyle14(kitGreyText)}>{label}</Text>
          <Text style={[mediumTextStyle(kitNavyText), styles.value]}>{value}</Text>
        </View>
      ))}
    </View>
  )
}

const NothingPending = () => (
  <Screen title="Autorizar transacción" contentStyle={styles.middle}>
    <Picture name="gray_check_icon.svg" width={56} height={56} />
    <Text style={subtitleTextStyle({color: kitNavyText})}>No tienes autorizaciones pendientes</Text>
    <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
      Aquí podrás autorizar tus compras realizadas con Webpay.
    </Text>
  </Screen>
)

/**
 * `value` may shrink and wraps to the right, so a long shop name stays inside its row beside the
 * label.
 */
const styles = StyleSheet.create({
  middle: {alignItems: 'center', justifyContent: 'center', rowGap: 12},
  centred: {textAlign: 'center'},
  facts: {alignSelf: 'stretch', rowGap: 8, marginTop: 16},
  fact: {flexDirection: 'row', justifyContent: 'space-between', columnGap: 16},
  value: {flexShrink: 1, textAlign: 'right'},
})
