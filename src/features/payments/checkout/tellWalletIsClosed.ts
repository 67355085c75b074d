import {showAlert} from '@/design/dialogs'

/** Whoever can't pay with the wallet just now may still pay in another way. */
export async function tellWalletIsClosed(): Promise<void> {
  await showAlert({
    kind: 'error',
    title: '¡No hemos podido hacer tu pago!',
    message: 'Para hacerlo tienes que recuperar tu cuenta Orvel Pay o cambiar tu método de pago.',
    primaryLabel: 'Entendido',
  })
}
