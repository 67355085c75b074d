import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {ask} from '@/design/questions'
import type {AnyText} from '@/values/records'
import {ReceiptPage, TransferRows, type TransferFacts} from './receiptParts'

type Receipt = {
  /** For example "Transferencia realizada". */
  headline: string
  /** Text of the button above "Volver al inicio". */
  label: string
  movement: TransferFacts
  picture?: string
  isMailed?: boolean
  /** The user's own comment. */
  comment?: AnyText
}

type Way = 'other' | 'home' | 'back'

/**
 * Shows the receipt of a new movement. Returns the button that the user taps, or `undefined` when they leave otherwise.
 */
export const showReceipt = (receipt: Receipt) =>
  ask<Way>(answer => <ReceiptOfNow receipt={receipt} onAnswer={answer} />, 'page').answered

type ReceiptOfNowProps = {receipt: Receipt; onAnswer: (way: Way) => void}

function ReceiptOfNow({receipt, onAnswer}: ReceiptOfNowProps) {
  const {headline, label, movement, picture = 'lib/assets/state_success.png', isMailed, comment} = receipt
  return (
    <ReceiptPage
      title="Comprobante"
      picture={picture}
      headline={headline}
      movement={movement}
      headTexture="lib/assets/texture.png"
      isMailed={isMailed}
      onBack={() => onAnswer('back')}
      buttons={
        <>
          <OrvelButton label={label} wide style={OrvelButtonStyle.outlined} onPressed={() => onAnswer('other')} />
          <OrvelButton label="Volver al inicio" wide onPressed={() => onAnswer('home')} />
        </>
      }
    >
      <TransferRows movement={movement} comment={comment} />
    </ReceiptPage>
  )
}
