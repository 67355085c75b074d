import {showAlert} from '../../../design/dialogs'
import {authoriseWalletPayment} from '../../wallet'
import {tagZez} from '../zezEvents'

export async function tellWalletIsClosed(): Promise<void> {
  await showAlert({
    kind: 'error',
    title: '¡No hemos podido hacer tu pago!',
    message: 'Para hacerlo tienes que recuperar tu cuenta Orvel Pay o cambiar tu método de pago.',
    primaryLabel: 'Entendido',
  })
}

/** What lets the back end charge the wallet; nothing without the PIN, of which the person knows then. */
export async function askWalletEnvelope(
  pesos: number,
  Flujo: 'Spot' | 'ALT',
): Promise<{dataBilletera: object} | undefined> {
  tagZez('OrvelPay_Pin', {Flujo})
  const isOnce = Flujo === 'Spot'
  const authorisation = await authoriseWalletPayment(
    pesos,
    isOnce ? 'gateway_retiros_preautorizar' : 'gateway_suscripciones_crear',
  )
  if (authorisation.kind === 'authorised') return {dataBilletera: authorisation.envelope}
  if (authorisation.kind === 'closed') await tellWalletIsClosed()
  return undefined
}
