import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue} from '@/design/palette'
import {AmplitudService} from '@/platform/analytics'
import {openWalletPayFlow} from '../charges/openCharges'
import {returnToTopUpMethods} from '../choices/TopUpMethodScreen'
import type {WalletMovement} from '../walletData'
import {returnToWalletHome} from '../WalletStore'
import {ReceiptNotice, ReceiptPage, TransferRows} from './receiptParts'
import {receiptTextsOf} from './receiptTexts'

type MovementReceiptProps = {
  movement: WalletMovement
  /** Replaces the usual way back. */
  onBack?: () => unknown
  /** Replaces the usual action of "Volver al inicio". */
  onHome?: () => unknown
}

/** The receipt of movements that were made neither with the card nor in cash at a store. */
export function MovementReceipt({movement, onBack, onHome = goHome}: MovementReceiptProps) {
  const {glosa, transaccionTipo, signoMovimiento} = movement
  const {title, notice, hides} = receiptTextsOf(movement)
  const isOwnPayment = transaccionTipo === 'TRANSFERENCIASINTERNAS' && signoMovimiento === 'DEBITO'
  const goBack = isOwnPayment ? payAgain : transaccionTipo === 'ABONOS' ? returnToTopUpMethods : returnToWalletHome
  return (
    <ReceiptPage
      title="Comprobante"
      picture="lib/assets/state_success.png"
      headline={title}
      movement={movement}
      onBack={onBack ?? goBack}
      buttons={
        <>
          {isOwnPayment && (
            <OrvelButton label="Realizar otro pago" wide style={OrvelButtonStyle.outlined} onPressed={payAgain} />
          )}
          <OrvelButton label="Volver al inicio" wide onPressed={onHome} />
        </>
      }
    >
      {notice && <ReceiptNotice icon="info_circle_filled.svg" ground={kitBannerBlue} text={notice} />}
      <TransferRows movement={movement} hides={hides} comment={hides ? undefined : glosa.comentario} />
    </ReceiptPage>
  )
}

function payAgain() {
  returnToWalletHome()
  AmplitudService.logEvent('realizarOtroPago')
  return openWalletPayFlow()
}

function goHome() {
  AmplitudService.logEvent('volverInicioComprobante')
  returnToWalletHome()
}
