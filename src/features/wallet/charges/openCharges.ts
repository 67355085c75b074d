import {closeService, isEntrance, isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {preferences} from '@/platform/preferences'
import {openWithContacts} from '../contacts/openContacts'
import {returnToWalletHome} from '../WalletStore'
import {walletMessages} from './messages/MessagesStore'

const kOnboardingDonePayAndCharge = 'kOnboardingDonePayAndCharge'
const kOnboardingDoneQrCharge = 'kOnboardingDoneQrCharge'

const isDone = async (key: string) => (await preferences.read(key)) === 'true'

/** Money between people who have a wallet; until somebody has begun with it, with a word on what that is. */
export async function openPayAndCharge(): Promise<void> {
  openRoute((await isDone(kOnboardingDonePayAndCharge)) ? '/orvelpay/cobros' : '/orvelpay/cobros/bienvenida')
}

export async function completePayAndChargeOnboarding(): Promise<void> {
  await preferences.write(kOnboardingDonePayAndCharge, 'true')
  replaceRoute('/orvelpay/cobros')
}

/** Whom the person wants to pay. */
export async function openWalletPayFlow(): Promise<void> {
  firebaseGenericTag('billetera_pagarycobrar_pagar')
  await openWithContacts(() => openRoute('/orvelpay/pagar'))
}

/** A code with which anybody who has a wallet can pay the person. */
export async function checkQrChargeOnboarding(): Promise<void> {
  if (await isDone(kOnboardingDoneQrCharge)) return openRoute('/orvelpay/cobro-qr')
  await preferences.write(kOnboardingDoneQrCharge, 'true')
  AmplitudService.logEvent('seleccionSiguienteOnboardingCobroQR', {nombre_cta: 'Siguiente'})
  return openRoute('/orvelpay/cobro-qr/bienvenida')
}

/**
 * From somebody to everybody: that list lies below, or takes their place, with what has happened meanwhile. Whom a link has
 * led here comes back to what they were doing.
 */
export function backToPayAndCharge(): void {
  if (isEntrance()) return closeService()
  if (!isOpen('/orvelpay/cobros')) return replaceRoute('/orvelpay/cobros')
  returnToRoute('/orvelpay/cobros')
  void walletMessages().load()
}

/** From the end of a payment or a charge to the list in which it now stands. */
export function returnToPayAndCharge(): void {
  returnToWalletHome()
  openRoute('/orvelpay/cobros')
}
