/*
 * Takes an amount and an optional message and creates a QR charge from them. Each render derives
 * the complaint from the amount and the wallet's account, and the button works only with an
 * amount, no complaint and a known account. Creation checks the PIN, sends the request and opens
 * the page with the code. Its boolean result tells the screen whether to clear the fields.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {Keyboard, StyleSheet} from 'react-native'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {Screen} from '@/design/Screen'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {isSignedOutOrCancelled} from '@/network/change'
import {reasonOf} from '@/network/operation'
import {AmplitudService} from '@/platform/analytics'
import {withThousandsDots} from '@/values/thousands'
import {getSavedPinOrAsk} from '@/features/pin'
import {showOperationFailed} from '../../accountStates/failurePages'
import {AmountEntry} from '../../operations/AmountEntry'
import {returnToWalletHome, wallet} from '../../WalletStore'
import {requestQrCharge} from './qrChargesApi'

const maxPesos = 500_000

/**
 * Returns the first complaint that applies, or an empty text for an acceptable amount. Without an
 * account the balance check is skipped, so `canCreate` has to check for the account itself.
 */
function complaintAbout(pesos: number): string {
  const account = wallet().personalAccount
  if (pesos < 1) return 'El monto mínimo a cobrar $1'
  if (pesos > maxPesos) return `El máximo a cobrar es $${withThousandsDots(maxPesos)}`
  // Reaching the maximum exactly is allowed: with a balance of 150000 and a maximum of 200000,
  // 50000 passes and 50001 does not.
  const isTooMuch = !!account && pesos + account.cuentaSaldo > account.saldoMaximo
  return isTooMuch ? 'No puedes exceder el máximo de saldo en tu cuenta' : ''
}

export const QrChargeAmountScreen = observer(function QrChargeAmountScreen() {
  const [pesos, setPesos] = useState<number>()
  const [comment, setComment] = useState('')
  // An untouched field shows no complaint, whereas an entered 0 gets the one about the minimum.
  const complaint = pesos === undefined ? '' : complaintAbout(pesos)
  const create = useBusyGuard(async () => {
    Keyboard.dismiss()
    AmplitudService.logEvent('generarQRdeCobro', {monto: withThousandsDots(pesos!), comentario: comment})
    // After a failure the fields keep their values. "Reintentar" sends nothing by itself; the user
    // presses the button again.
    if (await createQrCharge(pesos!, comment)) {
      setPesos(undefined)
      setComment('')
    }
  })
  const canCreate = !!pesos && !complaint && !!wallet().personalAccount
  return (
    <Screen
      title="¿Cuánto quieres cobrar?"
      bottom={<OrvelButton label="Generar QR de cobro" wide onPressed={canCreate ? create : null} />}
      contentStyle={styles.content}
    >
      <AmountEntry
        account={wallet().personalAccount}
        pesos={pesos ?? 0}
        onChange={setPesos}
        digits={6}
        complaint={complaint}
      />
      <TextField
        label="Mensaje (opcional)"
        value={comment}
        onChange={setComment}
        maxLength={80}
        lines={2}
        submitKey="done"
      />
    </Screen>
  )
})

/** Creates a QR charge and shows its code. Returns whether that has succeeded. */
async function createQrCharge(pesos: number, comment: string): Promise<boolean> {
  if ((await getSavedPinOrAsk()).pinStatus !== 'valid') {
    const choice = await showOperationFailed({title: 'Lo sentimos, pin inválido', primaryLabel: 'Ir a inicio'})
    // Without a choice the user stays on the amount page.
    if (choice) returnToWalletHome()
    return false
  }
  const charge = await requestQrCharge(pesos, comment)
  if (charge.kind === 'answer') {
    openRoute('/orvelpay/cobro-qr/codigo', {charge: charge.data, pesos, comment})
    return true
  }
  // These two outcomes end without the failure page.
  if (isSignedOutOrCancelled(charge)) return false
  const choice = await showOperationFailed({
    title: reasonOf(charge) || 'Lo sentimos, ha ocurrido un error, intente nuevamente.',
    primaryLabel: 'Reintentar',
    secondaryLabel: 'Ir a Inicio',
  })
  if (choice === 'secondary') returnToWalletHome()
  return false
}

const styles = StyleSheet.create({content: {rowGap: 32}})
