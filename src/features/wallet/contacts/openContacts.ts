import {showConfirm} from '@/design/dialogs'
import {firebaseGenericTag} from '@/platform/analytics'
import {addressBook} from '@/platform/phone/contacts'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {isMade} from '@/platform/storage/database'
import {deleteContacts} from './contactsDb'
import {contactsFile} from './contactsFile'

const authorizedSync = 'authorizedSync'

const isAuthorised = async () => (await preferences.read(authorizedSync)) === 'true'

/** Opens a page of contacts after the user has allowed the wallet to read them. */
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

/** Synchronises the contacts on each visit of the wallet, once the user has allowed it. */
export async function resumeContactsSync(): Promise<void> {
  if ((await isAuthorised()) && (await addressBook.permission()) === 'granted') await synchroniseContacts()
}

/** Deletes the contacts and their states from this phone, for the sign-out. */
export async function forgetContacts(): Promise<void> {
  if (!isMade(contactsFile) && !(await isAuthorised())) return
  await deleteContacts()
  // Removed last, so that an interrupted deletion is repeated.
  await Promise.all([preferences.remove(authorizedSync), preferences.remove('contactsLastSyncCode')])
}
