import {openRoute, replaceRoute} from '@/design/navigation'
import {preferences} from '@/platform/preferences'
import {openWithContacts} from '../contacts/openContacts'

const kTransferOnboardingDone = 'kTransferOnboardingDone'

/** Opens the contacts for a transfer, with an introduction on first use. */
export async function checkTransferOnboarding(): Promise<void> {
  const isDone = (await preferences.read(kTransferOnboardingDone)) === 'true'
  if (!isDone) return openRoute('/orvelpay/transferir/bienvenida')
  return openWithContacts(() => openRoute('/orvelpay/transferir/contactos'))
}

export async function completeTransferOnboarding(): Promise<void> {
  await preferences.write(kTransferOnboardingDone, 'true')
  await openWithContacts(() => replaceRoute('/orvelpay/transferir/contactos'))
}
