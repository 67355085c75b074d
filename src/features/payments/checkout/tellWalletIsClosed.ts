import {showAlert} from '@/design/dialogs'

/** Tells the user to recover the wallet or to choose another payment method. */
export async function tellWalletIsClosed(): Promise<void> {
  await showAlert({
    kind: 'error',
    title: '¡No hemos podido hacer tu pago!',
    message: 'Para hacerlo tienes que recuperar tu cuenta Orvel Pay o cambiar tu método de pago.',
    primaryLabel: 'Entendido',
  })
}
