import {showConfirm} from '@/design/dialogs'
import {firebaseGenericTag} from '@/platform/analytics'
import {addressBook} from '@/platform/phone/contacts'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {isMade} from '@/platform/storage/database'
import {contactsFile} from './contactsFile'

export const authorizedSync = 'authorizedSync'

const isAuthorised = async () => (await preferences.read(authorizedSync)) === 'true'

/** Opens a page of contacts, once the person lets the wallet know whom they know. */
export async function openWithContacts(open: () => unknown): Promise<void> {
  if (!(await isAuthorised())) {
    const choice = await showConfirm({
      title: 'Importante',
      message: 'Necesitamos sincronizar tus contactos para realizar esta acción',
      primaryLabel: 'Sincronizar',
      secondaryLabel: 'Cerrar',
    })
    if (choice !== 'primary') return
    firebaseGenericTag('billetera_agenda_sincronizar')
  }
  const permission = await addressBook.request()
  if (permission !== 'granted') return askForAccess(permission)
  await preferences.write(authorizedSync, 'true')
  open()
  await synchroniseContacts()
}

async function askForAccess(permission: string) {
  const choice = await showConfirm({
    title: 'Importante',
    message: 'Necesitamos que le des acceso a tus contactos para realizar esta acción',
    primaryLabel: 'Ir a configuración',
    secondaryLabel: 'Cerrar',
  })
  if (choice !== 'primary') return
  log.debug('status: ', permission)
  await openAppSettings()
}

export async function synchroniseContacts(): Promise<void> {
  try {
    const {contactsSync} = await import('./ContactsSync')
    contactsSync().start()
  } catch (error) {
    log.debug('[ContactsThread.init] error=> ', error)
  }
}

/** Whoever has allowed it once need not ask for it in every visit. */
export async function resumeContactsSync(): Promise<void> {
  if ((await isAuthorised()) && (await addressBook.permission()) === 'granted') await synchroniseContacts()
}

/** The next person on this phone finds neither the contacts nor what the wallet has said of them. */
export async function forgetContacts(): Promise<void> {
  if (!isMade(contactsFile) && !(await isAuthorised())) return
  await (await import('./contactsDb')).forgetContacts()
  // Only now: whoever is stopped before begins with it again.
  await Promise.all([preferences.remove(authorizedSync), preferences.remove('contactsLastSyncCode')])
}
