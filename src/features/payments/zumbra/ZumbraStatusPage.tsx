/*
 * Draws a payment from the moment it is sent: waiting, unclear, paid or refused. It only reads the
 * step and owns none of it; asking again from the unclear page sets the step to paying, which
 * brings back the waiting view.
 */
import {observer} from 'mobx-react-lite'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {useContentName} from '@/design/pageContent'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {leaveService} from '@/session/home'
import {openPaymentReceipt} from '@/features/history'
import {openGenericScanner} from '@/features/scanner'
import {PaymentProcessing} from '../checkout/PaymentWaiting'
import {UnclearPage} from '../checkout/UnclearPage'
import type {ZumbraPayment} from './ZumbraPayment'

/** Shows the payment's progress and end. The user can't leave it before the end. */
export const ZumbraStatusPage = observer(function ZumbraStatusPage({payment}: {payment: ZumbraPayment}) {
  const {step, askAgain} = payment
  useContentName(step.kind)
  // The receipt needs both keys, and each is optional in the back end's answer. If one is missing
  // or empty, the user leaves the service instead.
  const finish = useBusyGuard(async () => {
    if (step.kind !== 'paid') return
    const {codigoEmpresa, idTransaccion} = step.receipt
    if (codigoEmpresa && idTransaccion) await openPaymentReceipt(codigoEmpresa, idTransaccion)
    else await leaveService()
  })
  // Closes this route first, so that the refused sale doesn't stay beneath the scanner.
  const scanAgain = () => {
    closeRoute()
    void openGenericScanner()
  }
  if (step.kind === 'unclear') return <UnclearPage onAsk={askAgain} message={step.message} />
  if (step.kind === 'paid') {
    return (
      <PicturePage
        stays
        picture="lib/assets/checktrx.png"
        title={step.receipt.message || '¡Aprobadísimo!'}
        bottom={<OrvelButton label="Continuar" wide onPressed={finish} />}
      />
    )
  }
  // An order refused at once gets the general title with the message below it. A later refusal has
  // its message as the title, or the general title if the message is empty.
  if (step.kind === 'refused') {
    return (
      <PicturePage
        stays
        picture="lib/assets/attenuator_trx_rejected.png"
        title={(!step.isAtOnce && step.message) || '¡Oh, no! 😢 Tuvimos un problema... Por favor vuelve a intentarlo'}
        text={step.isAtOnce && step.message}
        bottom={<OrvelButton label="Entendido" wide onPressed={scanAgain} />}
      />
    )
  }
  return <PaymentProcessing />
})
